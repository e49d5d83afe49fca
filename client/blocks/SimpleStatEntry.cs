namespace Ostrevalde.Client;

/// <summary>A figure's name and its value.</summary>
public sealed class SimpleStatEntry : View
{
    LocalizedLabel nameLabel, valueLabel;

    public Tone Tone { set => nameLabel.Tone = valueLabel.Tone = value; }

    protected override Component Build(Layout ui) => ui.Card([nameLabel = ui.Body().Grow(), valueLabel = ui.Value()]);

    public void Set(string textId, string value)
    {
        nameLabel.Refresh(textId);
        valueLabel.RefreshExplicit(value);
    }

    public void SetExplicit(string text, string value)
    {
        nameLabel.RefreshExplicit(text);
        valueLabel.RefreshExplicit(value);
    }
}
