using Ostrevalde.Game.Content;

namespace Ostrevalde.Game.Guild;

/// <summary>Chooses the language of a guild, or of guilds to look for.</summary>
public sealed class GuildLanguageWindow : Window
{
    const string NoneLang = "None";

    /// <param name="callback">Gets the code, or null for any language.</param>
    public sealed record Data(Action<string?> callback, string selectedLanguage = "", bool showNoneOption = false) : IData;

    Data currentData = new(_ => { });
    string currentLanguage = "";
    Rows<LanguageEntry> rows;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Small, "text_language",
    [
        ui.Paper([rows = ui.List<LanguageEntry>("")]).Grow(),
        ui.Footer([ui.Button(Green, "button_confirm", ActionConfirm)]),
    ]);

    public override void SetData(IData? data)
    {
        currentData = (Data)data!;
        currentLanguage = currentData.selectedLanguage != "" ? currentData.selectedLanguage : Options.FirstOrDefault() ?? "";
        Refresh();
    }

    public override void Refresh() =>
        rows.Show(Options, code => code, (row, code) => row.Show(code, code == currentLanguage, ActionSelectLanguage));

    IEnumerable<string> Options => currentData.showNoneOption ? [NoneLang, .. Languages] : Languages;
    static string[] Languages => ContentHandler.Instance.guildContent.languageOptions;

    void ActionSelectLanguage(string code)
    {
        currentLanguage = code;
        Refresh();
    }

    void ActionConfirm()
    {
        currentData.callback(currentLanguage == NoneLang ? null : currentLanguage);
        Windows.CloseTop(this);
    }
}

public sealed class LanguageEntry : View
{
    string language = "";
    Action<string>? choose;
    Card card;
    Picture flag, mark;
    LocalizedLabel nameText;

    protected override Component Build(Layout ui) =>
        card = ui.Card([flag = ui.Icon(size: 32), nameText = ui.Strong().Grow(),
            mark = ui.Icon("check", tone: Tone.Good)], gap: 12, pressed: ActionChoose);

    public void Show(string code, bool isCurrent, Action<string> chosen)
    {
        language = code;
        choose = chosen;
        flag.Sprite = ResourceHandler.Instance.GetFlagSprite(code);
        nameText.RefreshExplicit(LocalizationHandler.GetLanguageName(code));
        card.IsMarked = mark.IsActive = isCurrent;
    }

    void ActionChoose() => choose!(language);
}
