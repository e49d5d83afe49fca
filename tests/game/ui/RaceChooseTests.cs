using Ostrevalde.Game.Content;
using Ostrevalde.Game.Tutorial;

namespace Ostrevalde.Game.Tests.Ui;

public class RaceChooseTests : UiTest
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
        ContentHandler.Instance.otherContent = new() { races = [new("human", ""), new("elf", "")] };
        UserManager.Instance.SetTutorialUser(TutorialManager.Instance.GetTutorialUser());
        Open<Window>(Window.Type.ChooseRace);
        Windows.GetTop()!.ButtonClose();
        Press("RaceChooseEntry|elf");
        Assert.Contains("Do you want to lead the Elves?", Texts);
        Press("PopupButton|" + answer);
        World.Step(0);
        Assert.Equal((race, staysOpen),
            (UserManager.Instance.GetCachedUserInfo()!.race, Windows.IsOpen(Window.Type.ChooseRace)));
        StepUntil("the choice is reported", () => told.Count == 2);
        Assert.Equal("tut_start_select_race tut_inter_time tut_miss_tap_amount", told[0]);
        Assert.Equal(
            $"tut_start_select_race_{(staysOpen ? "cancel tut_race_cancel" : "confirm tut_race_choice")} tut_inter_time", told[1]);
    }
}
