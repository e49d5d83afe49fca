namespace Ostrevalde.Game.Ui;

/// <summary>What stands over the maps and belongs to no window.</summary>
public sealed class Hud : View
{
    protected override Component Build(Layout ui) => ui.Hud(
    [
        ui.Column([ui.Make(new PlayerStatsDisplay()), ui.Make(new BuffDisplayList())]).Hideable(HideableElement.Type.Player).At(8, 8, 248),
        ui.Make(new ResourceBar()).Hideable(HideableElement.Type.Resources).At(-8, 8),
        ui.Make(new OperationList()).At(8, 152, 272),
        ui.Make(new ExtraOperationList()).At(8, 424, 272),
        ui.Make(new MiniatureChat()).Hideable(HideableElement.Type.Chat).At(8, -8, 432, narrow: new(8, -88, 272)),
        ui.Make(new Offers()).Hideable(HideableElement.Type.Rewards).At(-8, 56, 64),
        ui.Make(new DailyClaims()).Hideable(HideableElement.Type.CriticalRewards).At(-8, 200, 64),
        ui.Make(new HubRoot()).Hideable(HideableElement.Type.Hub).At(-8, -8),
    ]);
}

public sealed partial class Layout
{
    public Component Hud(ReadOnlySpan<Component> parts) => Group("Hud", new HudPlaces(), parts);

    /// <summary>A dark plate over the world.</summary>
    public Component Float(ReadOnlySpan<Component> parts, Edges padding, float gap = Grid.Unit) => Face("Float", Kit.Float, Ground.Night, new Row(gap, padding), parts);
}

static class HudWords
{
    extension<T>(T part) where T : Component
    {
        public T At(float x, float y, float width = 0, HudPlace? narrow = null)
        {
            part.Object.Add(new HudPlace(x, y, width, narrow));
            return part;
        }

        /// <summary>Vanishes while a window of that wish is open.</summary>
        public T Hideable(params HideableElement.Type[] types)
        {
            part.Object.Add(new HideableElement(types));
            return part;
        }
    }
}
