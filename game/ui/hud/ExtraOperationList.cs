using System.Runtime.CompilerServices;

namespace Ostrevalde.Game.Ui;

/// <summary>Armies on their way to the player, those of the player's own, and guild members who wait for help.</summary>
public sealed class ExtraOperationList : View
{
    Component attacks, marches, help;
    LocalizedLabel attackCount, attackTime, marchCount, helpCount;

    protected override Component Build(Layout ui) => ui.Row(
    [
        attacks = ui.Alarm([ui.AlarmSign("attack"), ui.Column([attackCount = ui.Small(tone: Tone.Plain), attackTime = ui.Small(tone: Tone.Bad)], gap: 2).Grow()], ActionAttacks),
        marches = ui.Alarm([ui.Icon("buff_march", 28), marchCount = ui.Value()], ActionMarches),
        help = ui.Alarm([ui.Icon("help", 28), helpCount = ui.Value()], ActionHelp),
    ]).Named("ArmyStatus");

    public void Show(int incoming, string firstArrival, int own, int helpable)
    {
        attackCount.Refresh("text_hud_attacks", $"{incoming}");
        attackTime.RefreshExplicit(firstArrival);
        marchCount.RefreshExplicit($"{own}");
        helpCount.RefreshExplicit(helpable < 100 ? $"{helpable}" : "99+");
        (attacks.IsActive, marches.IsActive, help.IsActive) = (incoming > 0, own > 0, helpable > 0);
    }

    protected override void OnFirstEnabled() => Show(0, "", 0, 0);

    static void ActionAttacks() => WindowController.Instance.Open(null, Window.Type.ArmyEnemyStatusList);
    static void ActionMarches() => WindowController.Instance.Open(null, Window.Type.ArmyOwnStatusList);
    static void ActionHelp() => WindowController.Instance.Open(null, Window.Type.GuildHelp);
}

public sealed partial class Layout
{
    internal Component Alarm(ReadOnlySpan<Component> parts, Action pressed, [CallerArgumentExpression(nameof(pressed))] string name = "")
    {
        var plate = Float(parts, new(8, 8, 10, 8)).AtLeast(64, 56).Named(NameOf(name));
        plate.Object.Add(new Button(pressed));
        return plate;
    }

    internal Component AlarmSign(string icon) => Face("AlarmSign", Kit.Red, Ground.Stone, new Layers(), [Icon(icon, 28)]).AtLeast(40, 40);
}
