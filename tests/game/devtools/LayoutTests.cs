using Ostrevalde.Game.Devtools;

namespace Ostrevalde.Game.Tests.Devtools;

/// <summary>All scenes, in windows from narrow to wide, and with texts as long as in a wordy language.</summary>
public class LayoutTests : GameTest
{
    static LayoutTests() => ArtFonts.Register();

    public LayoutTests() : base(new Host { Network = new SilentNetwork(), DataFolder = NewFolder() }) { }

    public static TheoryData<string> All => [.. Scenes.Played];

    [Theory, MemberData(nameof(All))]
    public void A_scene_looks_right_at_every_width(string scene)
    {
        var faults = new List<string>();
        Scenes.Open(scene);
        foreach (var isWordy in new[] { false, true })
        {
            // Numbers are as long in every language.
            LocalizationManager.Stretch = isWordy ? text => text.Any(char.IsLetter) ? $"{text} {text}" : text : null;
            LocalizationManager.ForceRefreshLabels();
            faults.AddRange(FaultsAtEveryWidth(isWordy ? ", long texts" : ""));
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>A long word has no place where its line could end, unlike several short ones.</summary>
    [Theory, MemberData(nameof(All))]
    public void German_words_fit(string scene)
    {
        LocalizationManager.ForceLanguage("de");
        Scenes.Open(scene);
        var faults = FaultsAtEveryWidth();
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }

    [Fact]
    public void Faults_of_a_layout_are_found()
    {
        var row = World.Stage.Object.Place("Row");
        row.Rect.Pin = Pin.On(0.5f, 0.5f);
        row.Rect.OwnWidth = 90;
        row.Rect.OwnHeight = 20;
        row.Add(new Layers());
        row.Place("Title").Add(new Label(new("NotoSans", 400, 20, 26)) { Text = "Lanternwatch", Breaks = false });
        row.Place("Name").Add(new Label(new("NotoSans", 400, 20, 26)) { Text = "#ARGH" });
        row.Place("Close").Add(new Button());
        row.Place("Portrait").Add(new Picture(10));
        var sell = row.Place("Sell").Add(new Button()).Object.Add(new Layers()).Object;
        sell.Place("Label").Add(new Label(new("NotoSans", 400, 20, 26)) { Text = "Lanternwatch" });
        var kinds = FaultsAt(1280).Select(fault => fault.Split(':', ',')[0]).Distinct();
        Assert.Equal(["cut", "missing text", "overlap", "too small to press", "missing picture", "cramped"], kinds);
    }

    string[] FaultsAtEveryWidth(string how = "") =>
        [.. new[] { 960, 1280, 1680 }.SelectMany(width => FaultsAt(width).Select(fault => $"{width}{how}: {fault}"))];

    List<string> FaultsAt(int width)
    {
        World.Input.Add(new WindowResized(width, (int)Stage.Height));
        for (var frame = 0; frame < 40; frame++) World.Step(1 / 30.0);
        return LayoutCheck.Of(World.Stage);
    }
}
