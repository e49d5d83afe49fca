namespace Ostrevalde.Game.Social;

/// <summary>
/// What the player has said last in a talk. A connection that has died takes lines for some seconds more, so this one is given
/// back, once, when the history has shown on another connection that nobody has read it.
/// </summary>
sealed class OwnLine(Topic topic)
{
    string text = "";
    int connection, caughtUp;

    public void Say(string line)
    {
        (text, connection) = (line, ServerMessageHandler.Instance.Connection);
        ServerMessageHandler.Instance.Say(topic, line);
    }

    /// <summary>The server repeats it like everybody else's.</summary>
    public void Hear(ChatMessage message)
    {
        if (message.sender.id == UserManager.Instance.UserId) Forget();
    }

    public void Forget() => text = "";

    /// <summary>The history has told all that was missed.</summary>
    /// <param name="asked">The connection that was open when it was asked for.</param>
    public void CatchUp(int asked) => caughtUp = asked;

    public string TakeBack()
    {
        if (connection >= caughtUp) return "";
        var line = text;
        Forget();
        return line;
    }
}
