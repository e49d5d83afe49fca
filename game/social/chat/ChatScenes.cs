using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Guild;
using Ostrevalde.Game.Kingdom;
using Ostrevalde.Game.Main;

namespace Ostrevalde.Game.Social;

/// <summary>Conversations that are silent, ordinary, and far too long.</summary>
sealed class ChatScenes : ISceneFile
{
    static readonly string[] words =
    [
        "They say the third bridge is sinking.", "It is not sinking. It is settling.", "Into the river.", "With dignity.",
        "Boars in my woods again (K:1 X:61 Y:58). They are welcome to the turnips.",
        "<size=90>{0} <b>bold</b> words</size> stay words.",
    ];

    public void Add()
    {
        Scenes.Add("chat", () => Open(words.Length));
        Scenes.Add("chat, silent", () => Open(0));
        Scenes.Add("chat, long lines", () => Open(19, repeat: 8));
        Scenes.Add("chat, line", () =>
        {
            Open(words.Length);
            WindowController.Instance.ForceOpen(null, Window.Type.ChatDetails,
                data: new ChatDetailsWindow.Data(KingdomMapManager.Instance.Chat.messages[4]));
        });
    }

    static void Open(int count, int repeat = 1)
    {
        MainScenes.PrepareRequests();
        SampleGuild.Join();
        for (var i = 0; i < count; i++)
        {
            var text = string.Concat(Enumerable.Repeat(words[i % words.Length], repeat));
            KingdomMapManager.Instance.Chat.AddMessage(Line(i, ChatMessage.SenderType.Kingdom, text));
            GuildManager.Instance.Chat.AddMessage(Line(i, ChatMessage.SenderType.Guild, text));
        }
        MainScenes.Open(Window.Type.Chat);
    }

    static ChatMessage Line(int number, ChatMessage.SenderType type, string text) => new($"{number}", type,
        new(number % 3 == 0 ? SampleGuild.Me : $"m{number}", number % 3 == 0 ? "Ann" : "Dunna Doorstop", "hero_dwarf_1",
            3, "LTB"), text, GameTime.UtcNow.AddMinutes(number - 30));
}
