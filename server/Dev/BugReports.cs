using System.Buffers.Text;

namespace Ostrevalde.Server.Dev;

/// <summary>What testers report lies as text and picture in the world's folder, named after the time.</summary>
static class BugReports
{
    public static void Keep(Call call, BugReport body)
    {
        Refuse.If(string.IsNullOrWhiteSpace(body.report), "report");
        Refuse.If(body.base64img is { } image && !Base64.IsValid(image), "picture");
        var folder = Directory.CreateDirectory(Path.Combine(call.World.Folder, "reports"));
        var path = Path.Combine(folder.FullName, $"{call.Now:yyyy-MM-dd HH-mm-ss-fff}");
        File.WriteAllText(path + ".txt",
            $"{call.Player.Name}: {body.category}\n{body.version}, {body.os}\n\n{body.report}\n\n{body.log}");
        if (body.base64img is { } picture) File.WriteAllBytes(path + ".png", Convert.FromBase64String(picture));
    }
}
