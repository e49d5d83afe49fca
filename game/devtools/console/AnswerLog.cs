namespace Ostrevalde.Game.Devtools;

/// <summary>What the server said last, so that no page has to ask how its request ended.</summary>
sealed class AnswerLog : Component
{
    const int Most = 3, Longest = 200;

    readonly Queue<(string Text, bool IsGood)> answers = [];

    public void Draw(IGui gui)
    {
        foreach (var (text, isGood) in answers) gui.Box(text, isGood ? Tone.Quiet : Tone.Bad);
    }

    protected override void OnEnabled() => Follow(RequestQueue.ResponseReceivedEvent, Add);

    void Add(Response response)
    {
        var text = $"{response.Request.HttpVerb} {response.Request.GetUrl()}: {Outcome(response)}";
        answers.Enqueue((text.Length > Longest ? text[..Longest] + " ..." : text, response.HttpCode is >= 200 and < 300));
        if (answers.Count > Most) answers.Dequeue();
    }

    static string Outcome(Response response)
    {
        var isText = response.RawMessage?.Any(letter => char.IsControl(letter) && !char.IsWhiteSpace(letter)) != true;
        return response.NetworkErrorMessage
            ?? $"{response.HttpCode} {(response.IsSecret ? "" : isText ? response.RawMessage : $"{response.RawBytes?.Length:N0} bytes")}";
    }
}
