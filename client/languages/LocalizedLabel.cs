namespace Ostrevalde.Client;

public interface IFontLabel
{
    void Refresh();
}

public interface ILocalizedLabel : IFontLabel
{
    void Refresh(bool clearExplicit);
    void Refresh(string id, params string[] locParams);
    void RefreshParams(params string[] locParams);
    void RefreshExplicit(string text);
}

/// <summary>A text by its id, or a literal one such as a player's name.</summary>
public class LocalizedLabel(TextStyle style) : Label(style), ILocalizedLabel
{
    readonly TextStyle reference = style;
    string localizationId = "";
    string[] localizationParams = [];
    bool isExplicitlySet;

    public void Refresh()
    {
        if (isExplicitlySet) return;
        if (localizationId == "")
        {
            Log.Warning($"{GetTag()}Unset localization id at: {LocalizationUtils.GetPath(Object)}");
            return;
        }
        if (LocalizationManager.Get(localizationId) is { } found) Show(found);
        else Text = LocalizationManager.MissingId(localizationId);
    }

    public void Refresh(bool clearExplicit)
    {
        isExplicitlySet &= !clearExplicit;
        Refresh();
    }

    /// <summary>Without parameters the earlier ones stay.</summary>
    public void Refresh(string id, params string[] locParams)
    {
        localizationId = id;
        isExplicitlySet = false;
        if (locParams.Length > 0) localizationParams = locParams;
        Refresh();
    }

    public void RefreshParams(params string[] locParams)
    {
        localizationParams = locParams;
        isExplicitlySet = false;
        Refresh();
    }

    public void RefreshExplicit(string text)
    {
        isExplicitlySet = true;
        Text = text;
    }

    static string GetTag() => "[LocalizedLabel] ";

    void Show(LocalizedText found)
    {
        Style = found.sizeMod == 1 ? reference : reference with { Size = MathF.Floor(reference.Size * found.sizeMod) };
        // Without parameters the text is shown as it is stored, braces included.
        Text = localizationParams.Length == 0 ? found.text : LocalizationManager.Format(found, localizationParams);
    }
}
