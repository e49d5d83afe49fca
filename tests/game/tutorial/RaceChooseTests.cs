using Ostrevalde.Game.Tests.Content;
using Ostrevalde.Game.Tutorial;

namespace Ostrevalde.Game.Tests.Tutorial;

public class RaceChooseTests : ContentTest
{
    readonly List<string> told = [];

    sealed class Reporter(List<string> told) : AnalyticsService
    {
        public override void LogEvent(string name, params (string Name, object? Value)[] values) =>
            told.Add(string.Join(' ', [name, .. values.Select(value => value.Name)]));
    }

    public RaceChooseTests() => Analytics.Service = new Reporter(told);

    [Theory]
    [InlineData("button_confirm", "elf", false)]
    [InlineData("button_cancel", "human", true)]
    public void A_people_is_chosen_only_when_the_player_is_sure(string answer, string race, bool staysOpen)
    {
        Refresh();
        TutorialManager.Instance.IsShort = true;
        UserManager.Instance.SetTutorialUser(TutorialManager.Instance.GetTutorialUser());
        Open(Window.Type.ChooseRace);
        Windows.GetTop()!.ButtonClose();
        Press("RaceChooseEntry|elf");
        StepUntil("he is asked", () => Windows.GetTopType() == Window.Type.GenericPopup && !Windows.IsBusy);
        Assert.Contains("Do you want to lead the Elves?", Windows.GetTop()!.Object.AllBelow<Label>().Select(label => label.Text));
        Press("PopupButton|" + answer);
        StepUntil("the choice is reported", () => told.Count == 2 && !Windows.IsBusy);
        Assert.Equal((race, staysOpen), (UserManager.Instance.GetCachedUserInfo()!.race, Windows.IsOpen(Window.Type.ChooseRace)));
        Assert.Equal("tut_start_select_race tut_inter_time tut_miss_tap_amount", told[0]);
        Assert.Equal($"tut_start_select_race_{(staysOpen ? "cancel tut_race_cancel" : "confirm tut_race_choice")} tut_inter_time", told[1]);
    }

    void Press(string name) => World.Stage.FindShown(name)!.Get<Button>()!.Press();
}
