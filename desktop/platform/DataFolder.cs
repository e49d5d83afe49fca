using Ostrevalde.Server.State;

namespace Ostrevalde.Desktop;

/// <summary>Where the game keeps its own files.</summary>
static class DataFolder
{
    public static string Usual =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData,
            Environment.SpecialFolderOption.DoNotVerify), "Ostrevalde");

    public static string Prepare(string folder)
    {
        try
        {
            Private.CreateFolder(folder);
            File.Create(Path.Combine(folder, $".try-{Environment.ProcessId}"), 1, FileOptions.DeleteOnClose).Dispose();
            return folder;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            throw new ComplaintException(
                $"The game keeps its files in {folder}, where it can't write ({fault.Message}). --folder PATH names another place.");
        }
    }
}
