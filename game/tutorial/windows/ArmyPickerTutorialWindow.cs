using Ostrevalde.Game.Kingdom;
using Ostrevalde.Game.KingdomView;
using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Tutorial;

/// <summary>The army is put together already, except for the rams that the player has just trained.</summary>
public sealed class ArmyPickerTutorialWindow : ArmyPickerWindow
{
    static TutorialManager Tutorial => TutorialManager.Instance;
    static string Rams => TutorialManager.GetUnitId(UnitSubType.Siege, 1);

    static int AllRams => UnitManager.Instance.GetAvailableUnitQuantity(Rams);

    /// <summary>The player has done what he was asked for.</summary>
    public bool HasAllRams => army.GetQuantity(Rams) == AllRams;

    public SceneObject RamsRow => Object.Find("UnitRow|" + Rams)!;
    public Slider RamsSlider => RamsRow.GetBelow<Slider>()!;

    public SKRect? GetKnob()
    {
        var way = RamsSlider.Rect.OnCanvas();
        var slider = RamsSlider;
        return SKRect.Create(way.Left + (way.Width - slider.Knob) * slider.Share, way.Top, slider.Knob, way.Height);
    }

    public override void SetData(IData? data)
    {
        var seconds = Tutorial.State == TutorialSteps.Attack ? 3 : 1;
        base.SetData((Data)data! with { travelTimeFunc = _ => seconds });
    }

    protected override Army PrepareNewArmy()
    {
        var units = UnitManager.Instance;
        var chosen = units.GetUnitsContent(UnitType.Troop, 1)
            .Where(unit => unit.Id != Rams || Tutorial.State != TutorialSteps.Attack);
        return new() { units = [.. chosen.Select(unit => new UnitStack(unit.Id, units.GetAvailableUnitQuantity(unit.Id)))] };
    }

    public void TakeAllRams()
    {
        UnitChangedEvent(Rams, AllRams);
        Refresh();
    }

    protected override void UnitChangedEvent(string unitId, int count)
    {
        // For one group of players there is no way back.
        if (unitId == Rams && count < army.GetQuantity(Rams) && TutorialController.Instance.ABVariant == "C") Refresh();
        else base.UnitChangedEvent(unitId, count);
        if (HasAllRams && RamsRow.Get<CanvasGroup>() is null) RamsRow.Add(new CanvasGroup { IsInteractable = false });
    }

    /// <summary>The story itself sends the army.</summary>
    protected override void ActionSend() => Windows.ForceCloseTop(Type.KingdomTileGeneric);
}
