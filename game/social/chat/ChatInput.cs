using Ostrevalde.Rules;

namespace Ostrevalde.Game.Social;

/// <summary>A line to write, for chats and boards. What can't be sent stays in it.</summary>
public sealed class ChatInput(Action<string> send) : View
{
    static readonly char[] refused = ['<', '>', '{', '}'];

    TextField line;
    ActionButton sendButton;

    public string Text { get => line.Text; set => line.SetSilently(value); }
    public bool IsInteractable { set => sendButton.IsInteractable = value; }

    protected override Component Build(Layout ui)
    {
        line = ui.Field(_ => { }, "text_chat_hint", ChatRules.LongestLine).Named("ChatField");
        line.Submitted = _ => SendAndGoOn();
        return ui.Row([line.Grow(), sendButton = ui.Button(Green, "text_chat_send", ActionSendMessage, "send")]);
    }

    // Whoever writes with the keyboard seldom has only one thing to say.
    void SendAndGoOn()
    {
        ActionSendMessage();
        line.Focus();
    }

    void ActionSendMessage()
    {
        if (Writing.IsBlank(Text)) return;
        if (Text.Length > ChatRules.LongestLine) Notices.Toast("text_chat_too_long");
        else if (Text.IndexOfAny(refused) >= 0) Notices.Toast("text_chat_illegal");
        // Without a connection it would be lost. The screen says already that there is none.
        else if (ServerMessageHandler.Instance.IsConnected)
        {
            send(Text);
            Text = "";
        }
    }
}
