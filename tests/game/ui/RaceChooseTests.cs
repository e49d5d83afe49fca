namespace Ostrevalde.Game.Tests.Ui;

public class RaceChooseTests : UiTest
{
    [Theory]
    [InlineData("button_confirm", "elf", false)]
    [InlineData("button_cancel", "human", true)]
    public void A_people_is_chosen_only_when_the_player_is_sure(string answer, string race, bool staysOpen)
    {
        ContentHandler.Instance.otherContent = new() { races = [new("human", ""), new("elf", "")] };
        UserManager.Instance.SetTutorialUser(TutorialManager.Instance.GetTutorialUser());
        Open<Window>(Window.Type.ChooseRace);
        Windows.GetTop()!.ButtonClose();
        Screen.Find("race_choose_entry|elf")!.Get<Button>()!.Press();
        World.Step(0);
        Assert.Contains("Do you want to lead the Elves?", Texts);
        Press("PopupButton|" + answer);
        World.Step(0);
        Assert.Equal((race, staysOpen), (UserManager.Instance.GetCachedUserInfo()!.race, Windows.IsOpen(Window.Type.ChooseRace)));
    }
}
