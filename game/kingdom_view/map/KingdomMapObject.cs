using Ostrevalde.Game.Kingdom;
using Ostrevalde.Game.Map;
using Ostrevalde.Game.Town.Home;

namespace Ostrevalde.Game.KingdomView;

/// <summary>What stands on a field of the kingdom's map: a castle, a camp, something to gather, or a monster.</summary>
public sealed class KingdomMapObject : BaseMapObjectStatic
{
    const int LevelsPerModel = 8;
    const float PlateDistance = 17, BadgeDistance = 11, CastleRing = 11.6f, CampRing = 9.4f;

    readonly MapPlate plate = new();
    Billboard board;
    Solid ring, yard;
    SceneObject fxParent, shield;
    SceneObject? currentEffect;
    string? currentEffectName;

    public KingdomMapLocation? location { get; private set; }
    public bool IsShieldActive => location?.isShielded == true;
    public bool IsOnFireActive => location?.isOnFire == true;
    public bool IsSmokingActive => location?.isSmoking == true;

    /// <summary>Whether names are written out, or only signs and levels.</summary>
    public bool IsDetailed { set => plate.IsDetailed = value; }

    public bool HasNameAt(SKPoint place) => plate.Object.IsRunning && plate.Object.Rect.OnCanvas().Contains(place);

    protected override void OnCreated()
    {
        board = Object.Add(new Billboard(plate.Object));
        yard = Flat("Yard");
        ring = Flat("Ring");
        fxParent = Object.Place("Effects");
        shield = Object.Place("Shield");
        fxParent.Transform.LocalPosition = new(0, 6, 0);
        fxParent.Transform.LocalScale = new(MapModels.Scale);
        shield.Add(new Solid(MapModels.Of("shield", () => Wilds.Shield(CastleRing))) { CastsShadow = false });
    }

    /// <summary>Fields never frame their tiles.</summary>
    public override SKColor? GetTileStyleColor() => null;

    public void Init(SceneObject modelParent, KingdomMapLocation location, float tileScale, int sizeOverride = -1)
    {
        this.location = location;
        instanceId = location.instanceId;
        id = location.id;
        // Scripts find a neighbour's castle by his name.
        var isForeign = location is { type: KingdomMapLocationType.Castle, affiliation: not KingdomMapAffiliation.Own };
        Object.Name = isForeign ? location.playerName ?? location.id : location.id;
        ShowPlate();
        RefreshVisualEffects();
        MarkOwner();
        var prefab = ResourceHandler.Instance.GetBuildingPrefabId(location.id,
            location.id == GameConstants.MapCastleId ? location.playerRace : null);
        // Each monster looks where it likes, but always the same way.
        var turn = location.type == KingdomMapLocationType.Monster
            ? (location.coord.x * 31 + location.coord.y * 17) % 90 : 0;
        Init(new(modelParent, prefab, GetGraphicLevel(location.type, location.level), 1, turn), tileScale);
        model?.Object.Get<GrowingModel>()?.SetLevel(location.level);
        model?.SetAnimationActive(location.affiliation != KingdomMapAffiliation.Neutral);
    }

    public static int GetGraphicLevel(KingdomMapLocationType type, int level) =>
        type == KingdomMapLocationType.Castle ? (level - 1) / LevelsPerModel : (Math.Clamp(level, 1, 5) - 1) / 2;

    public void RefreshVisualEffects()
    {
        shield.IsActive = IsShieldActive;
        var wanted = IsOnFireActive ? "map_fx_fire" : IsSmokingActive ? "map_fx_smoke" : null;
        if (wanted == currentEffectName) return;
        if (currentEffect is not null)
        {
            currentEffect.IsActive = false;
            ResourceHandler.Instance.FreePrefabInstance(currentEffect);
        }
        currentEffectName = wanted;
        currentEffect = wanted is null ? null : ResourceHandler.Instance.GetPrefabInstance(wanted, fxParent);
        currentEffect?.IsActive = true;
    }

    void ShowPlate()
    {
        var level = location!.level;
        var field = location;
        board.Offset = new(0, 0, -(field.type == KingdomMapLocationType.Castle ? PlateDistance : BadgeDistance));
        switch (field.type)
        {
            case KingdomMapLocationType.Castle: plate.ShowCastle(field); break;
            case KingdomMapLocationType.Camp: plate.ShowCamp(field.affiliation, level); break;
            case KingdomMapLocationType.Monster:
                plate.ShowMonster(LocalizationHandler.GetMonsterName(field.id), level, GetHealth(field));
                break;
            default:
                plate.ShowField(LocalizationHandler.GetResourceLocationName(field.id),
                    ResourceHandler.Instance.GetResourceIcon(field.id.Split('_')[^1]), level); break;
        }
    }

    static float GetHealth(KingdomMapLocation monster)
    {
        var content = KingdomMapManager.Instance.GetMonsterLocationContent(monster.id, monster.level);
        return content is { hp: > 0 } ? monster.remainingAmount / (float)content.hp : 1;
    }

    // The ring of an enemy has teeth, so that nobody needs to tell colours apart.
    void MarkOwner()
    {
        var type = location!.type;
        var side = location.affiliation;
        yard.Mesh = type == KingdomMapLocationType.Monster || location.id is "maptile_food" or "maptile_wood" ? null
            : MapModels.Of($"yard {type == KingdomMapLocationType.Castle}",
                () => Wilds.Yard(type == KingdomMapLocationType.Castle ? 10.8f : 9));
        var radius = type == KingdomMapLocationType.Castle ? CastleRing : CampRing;
        ring.Mesh = side == KingdomMapAffiliation.Neutral ? null
            : MapModels.Of($"ring {side} {radius}", () =>
                Wilds.Ring(DebugColors.GetColorForAffiliation(side), radius, side == KingdomMapAffiliation.Enemy));
    }

    Solid Flat(string name) => Object.Place(name).Add(new Solid { CastsShadow = false });
}
