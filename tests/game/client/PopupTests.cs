using System.Text.RegularExpressions;
using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Kingdom;
using Ostrevalde.Game.KingdomView;
using Ostrevalde.Game.Town;

namespace Ostrevalde.Game.Tests.Client;

public class PopupTests : UiTest
{
    readonly List<string> said = [];

    GenericPopupWindow.Data Question(string title) => new()
    {
        title = title,
        actionList = [new("button_no", null, Red), new("button_yes", () => said.Add($"yes {Windows.IsBusy}"), Green)],
        closeAction = () => said.Add("closed"),
    };

    [Fact]
    public void A_button_closes_the_popup_and_acts_meanwhile()
    {
        Open<GenericPopupWindow>(Window.Type.GenericPopup, Question("Stop?"));
        Assert.Contains("Stop?", Texts);
        Press("PopupButton|button_yes");
        Assert.Equal(["yes True", "closed"], said);
        Assert.False(Windows.IsOpen(Window.Type.GenericPopup));
    }

    [Fact]
    public void A_popup_over_another_gives_its_content_back()
    {
        Open<GenericPopupWindow>(Window.Type.GenericPopup, Question("first"));
        Windows.ForceOpen(null, Window.Type.GenericPopup, 1,
            new GenericPopupWindow.Data { titleId = "button_okay", title = "ignored" });
        World.Step(0);
        Assert.Contains("Okay", Texts);
        Assert.Null(Screen.Find("PopupButton|button_yes"));
        Press("Close");
        Assert.Contains("first", Texts);
        Assert.Empty(said);
    }

    [Fact]
    public void A_double_click_beside_a_window_leaves_the_one_below_open()
    {
        Open<GenericPopupWindow>(Window.Type.GenericPopup, Question("first"));
        Windows.ForceOpen(null, Window.Type.GenericPopup, 1, Question("second"));
        Click(9, 9);
        World.Step(0.1);
        Click(9, 9, clicks: 2);
        World.Step(0.1);
        Assert.Contains("first", Texts);
        Click(9, 9);
        Assert.False(Windows.IsOpen(Window.Type.GenericPopup));
    }

    /// <summary>The first press of his double click comes before the question has been seen.</summary>
    [Fact]
    public void Whoever_presses_beside_a_question_too_early_may_do_so_again_at_once()
    {
        Windows.ForceOpen(null, Window.Type.GenericPopup, data: Question("Stop?"));
        World.Step(0.1);
        foreach (var input in new InputEvent[] { new PointerPressed(new(9, 9)), new PointerReleased(new(9, 9)) })
            World.Input.Add(input);
        World.Step(0.1);
        Assert.True(Windows.IsBusy);
        Click(9, 9, clicks: 2);
        Assert.False(Windows.IsOpen(Window.Type.GenericPopup));
    }

    [Theory]
    [InlineData("button")]
    [InlineData("Escape")]
    [InlineData("beside")]
    public void A_question_has_to_be_seen_before_it_can_be_answered(string answer)
    {
        void Answer()
        {
            if (answer == "button") Find("PopupButton|button_yes").Press();
            else if (answer == "Escape") World.Input.Add(new BackPressed());
            else Screen.GetBelow<BackgroundBlend>()!.ActionPressed();
            World.Step(0);
            World.Step(0);
        }
        Windows.EscapeButtonEnabled = true;
        Open<InputLineWindow>(Window.Type.PopupInputLineSingle,
            new InputLineWindow.Data { submitCallback = _ => { }, titleText = "button_okay", infoText = "button_okay" });
        Windows.ForceOpen(null, Window.Type.GenericPopup, data: Question("first"));
        Windows.ForceOpen(null, Window.Type.GenericPopup, 1, Question("second"));
        World.Step(0);
        World.Step(0.4);
        Answer();
        Assert.Contains("second", Texts);
        World.Step(0.15);
        Answer();
        // The first one shows where the second one was.
        Answer();
        Assert.Contains("first", Texts);
        World.Step(0.5);
        Answer();
        Assert.False(Windows.IsOpen(Window.Type.GenericPopup));
    }

    [Fact]
    public void A_question_that_is_settled_closes_by_itself_even_when_the_controller_was_busy()
    {
        var isSettled = false;
        Open<GenericPopupWindow>(Window.Type.GenericPopup, Question("Cancel?") with { closeCheck = () => isSettled });
        World.Step(1.5);
        Assert.Empty(said);
        isSettled = true;
        World.Step(1);
        World.Step(0);
        Assert.Equal(["closed"], said);
    }

    [Theory]
    [InlineData(null, true, "1")]
    [InlineData("hard_currency", true, "Shop")]
    [InlineData("guild_coins", true, "text_not_enough_resources")]
    public void Only_who_can_pay_acts(string? currency, bool asks, string expected)
    {
        AppOptions.SpendConfirmationPopups = asks;
        CommonActions.AttemptCurrencySpend(null, currency is null ? null : new(currency, 5), () => said.Add("1"));
        World.Step(0);
        if (currency is null) Assert.Equal([expected], said);
        else if (currency == GameConstants.HardCurrencyId) Assert.NotNull(Screen.Find("PopupButton|text_button_shop"));
        else Assert.Contains(LocalizationManager.GetText(expected), Texts);
    }

    [Fact]
    public void Whoever_does_not_want_to_be_asked_is_not()
    {
        CommonWindows.ShowCurrencySpendConfirmation(null, new("hard_currency", 5), () => said.Add("paid"));
        World.Step(0);
        Assert.Empty(said);
        WaitForWindows();
        Screen.GetBelow<GenericPopupWindow>()!.Object.GetBelow<Toggle>()!.IsOn = true;
        Assert.False(AppOptions.SpendConfirmationPopups);
        CommonWindows.ShowCurrencySpendConfirmation(null, new("hard_currency", 5), () => said.Add("paid"));
        Assert.Equal(["paid"], said);
    }

    [Theory]
    [InlineData("Old road", "Old road", true)]
    [InlineData("<Old> {road}", "Old road", true)]
    [InlineData("x", "x", false)]
    [InlineData("", "", false)]
    public void An_input_takes_only_what_is_allowed(string typed, string kept, bool canSubmit)
    {
        var given = "";
        Open<InputLineWindow>(Window.Type.PopupInputLineSingle, new InputLineWindow.Data
        {
            submitCallback = text => given = text,
            validateCallback = text => text.Length > 1,
            invalidCharsRegex = new Regex("[<>{}]"),
            characterLimit = 20,
            titleText = "button_okay",
            infoText = typed == "x" ? "empty_text" : "button_okay",
        });
        Assert.DoesNotContain(LocalizationManager.MissingId("empty_text"), Texts);
        var field = Screen.GetBelow<InputLineWindow>()!.Object.GetBelow<TextField>()!;
        field.Text = typed;
        Assert.Equal(kept, field.Text);
        Assert.Equal(canSubmit, Find("Submit").IsInteractable);
        Press("Submit");
        Assert.Equal(canSubmit ? kept : "", given);
        Assert.Equal(canSubmit, !Windows.IsOpen(Window.Type.PopupInputLineSingle));
    }

    [Fact]
    public void Escape_leaves_the_top_window_and_at_last_the_game()
    {
        void Escape()
        {
            WaitForWindows();
            World.Input.Add(new BackPressed());
            World.Step(0);
            World.Step(0);
        }
        Open<GenericPopupWindow>(Window.Type.GenericPopup, Question("first"));
        Open<InputLineWindow>(Window.Type.PopupInputLineSingle,
            new InputLineWindow.Data
            {
                submitCallback = _ => { }, titleText = "button_okay",
                infoText = "button_okay"
            });
        Escape();
        Assert.Equal(Window.Type.PopupInputLineSingle, Windows.GetTopType());
        Windows.EscapeButtonEnabled = true;
        Escape();
        Assert.Equal(Window.Type.GenericPopup, Windows.GetTopType());
        Escape();
        Assert.Contains("Are you sure you want to quit the game?", Texts);
        Press("PopupButton|button_yes");
        Assert.True(World.Host.HasQuit);
    }

    [Fact]
    public void A_press_beside_a_window_closes_it()
    {
        Open<GenericPopupWindow>(Window.Type.GenericPopup, Question("Stop?"));
        Click(640, 360);
        Assert.Empty(said);
        Click(640, 40);
        World.Step(0);
        Assert.Equal(["closed"], said);
    }

    [Theory]
    [InlineData(0, "text_error_no_embassy")]
    [InlineData(500, "text_title_army")]
    public void Reinforcements_need_an_embassy_with_room(int room, string expected)
    {
        Connect();
        Server.Answer(ServerMethods.Expeditions.GetReinforceStatus, 200,
            new { taken = 20, maxLimit = room, embassyLevel = 2 });
        CommonWindows.ShowArmyPickerForReinforce(null, new() { id = "ann", location = new(1, new(3, 4)) }, _ => { });
        StepUntil("the player is told", () => Texts.Contains(LocalizationManager.GetText(expected)));
        Assert.Equal("/army/reinforce/limit/ann", Server.Calls[^1].Path);
    }

    [Fact]
    public void Moving_somewhere_is_asked_once_when_nobody_is_on_the_way()
    {
        Connect();
        Server.Answer(ServerMethods.Town.Relocate, 200, new RelocateTownResponse("k1", [20, 30]));
        CommonWindows.ShowRandomRelocationConfirmation(null, () => said.Add("moved"));
        World.Step(0);
        Press("PopupButton|button_confirm");
        Assert.Equal(["moved"], said);
        Assert.False(Windows.IsOpen(Window.Type.GenericPopup));
    }

    [Fact]
    public void A_place_is_shown_on_the_map()
    {
        Windows.ChangeReferencedWindow(WindowTable.Prepare(Window.Type.KingdomMap, new KingdomMapPane()));
        CommonWindows.ShowCoordMovePrompt(null, new(1, new(3, 4)));
        World.Step(0);
        Press("PopupButton|button_go");
        World.Step(0);
        Assert.True(Windows.IsTop(Windows.GetReferencedWindow(Window.Type.KingdomMap)));
    }

    [Fact]
    public void An_unforeseen_error_gives_its_code_to_whoever_reports_it()
    {
        Connect();
        Server.Refuse(ServerMethods.Town.Get, "SomethingNew");
        RequestCreator.CreateAuthorized(ServerMethods.Town.Get).SetDoneCallback(new ResponseHandler("town", null)).Start();
        StepUntil("the error shows", () => Texts.Contains("Error code: 101.400.9.0"));
        Press("CopyErrorCode");
        Assert.Equal("101.400.9.0", World.Host.Clipboard);
    }

    [Fact]
    public void Stopping_work_costs_a_part_of_what_was_paid()
    {
        CommonWindows.ShowOperationCancelConfirmation(null, null, () => said.Add("stopped"));
        World.Step(0);
        Assert.Contains("You will lose 50% resources spent if you cancel this operation. Cancel anyway?", Texts);
        Press("PopupButton|button_yes");
        Assert.Equal(["stopped"], said);
    }

    sealed record Work(TimeSkipTarget Kind) : IOperation
    {
        public bool IsFinished => false;
        public int GetRemainingSeconds() => 60;
        public float GetProgress() => 1;
        public TimeSkipTarget GetTimeSkipTarget() => Kind;
    }

    [Theory]
    [InlineData(TimeSkipTarget.TroopTrain, "Training cancel")]
    [InlineData(TimeSkipTarget.TroopHeal, "Healing cancel")]
    [InlineData(TimeSkipTarget.TrapTrain, "Construction cancel")]
    [InlineData(TimeSkipTarget.TrapHeal, "Repair cancel")]
    public void Whoever_stops_work_reads_which(TimeSkipTarget kind, string title)
    {
        CommonWindows.ShowOperationCancelConfirmation(null, new Work(kind), () => { });
        World.Step(0);
        Assert.Contains(title, Texts);
    }
}
