namespace Ostrevalde.Game.KingdomView;

/// <summary>Neutral answers for what the managers of neighbouring domains don't know yet. Whatever they learn comes first, and its line goes.</summary>
static class Gaps
{
    static readonly List<KingdomMapLocation> locations = [];
    static readonly List<Expedition> expeditions = [];

    extension(KingdomMapManager map)
    {
        public void AddLocation(KingdomMapLocation location) => locations.Add(location);
        public List<Expedition> GetExpeditions() => expeditions;
        public static Action? LocationsChangedEvent { get => null; set { } }
        public static Action? RemoteLocationsChangedEvent { get => null; set { } }
        public static Action? MapInfoChangedEvent { get => null; set { } }
        public static Action<bool, string>? MapChangeFinishedEvent { get => null; set { } }
        public static Action? IncomingExpeditionsChangedEvent { get => null; set { } }
        public static Action? HostileExpeditionsLoadedEvent { get => null; set { } }
        public static Action<ExpeditionOwn>? OwnExpeditionReturningEvent { get => null; set { } }

        public bool IsMapReady => true;
        public bool IsMapMain => true;
        public bool CanSwitchMap => true;
        public bool AnyMapLoaded => true;
        public int CurrentMapId => 1;
        public int maxOwnExpeditionCount => 2;
        public int maxHuntAttacks => 1;
        public int extraRallyExpeditionCount => 0;
        public int incomingDetectionLevel => 0;
        public bool OwnExpeditionsDirty => false;
        public bool IncomingExpeditionsDirty => false;
        public List<IncomingExpedition> incomingExpeditions => [];
        public ItemStack expeditionRecallCost => new("withdraw_army", 1);
        public HuntInfoKeeper HuntInfo => new();
        public BookmarkKeeper Bookmarks => new();
        public KingdomMapCircle LastLoadedArea => new(new(), 1);

        public KingdomMapInfo.Level[] GetMapLevels() => [new(1, 120)];
        public IntVector2 GetMapDefaultPosition() => new(60, 60);
        public KingdomMapPoint GetLocalPlayerCastlePosition() => new(1, new(60, 60));
        public List<KingdomMapLocation> GetAllLocations() => locations;
        public List<Expedition> GetExpeditionsInArea() => expeditions;
        public KingdomMapLocation? GetLocation(string? instanceId) => locations.Find(field => field.instanceId == instanceId);
        public KingdomMapLocation? GetLocation(IntVector2 coord) => locations.Find(field => field.coord == coord);
        public Expedition? GetExpedition(string id) => expeditions.Find(march => march.instanceId == id);
        public MonsterLocationContent? GetMonsterLocationContent(string? id, int level) => Array.Find(ContentHandler.Instance.mapContent.monsterLocations, row => row.id == id && row.level == level);
        public ResourceLocationContent? GetResourceLocationContent(string? id, int level) => Array.Find(ContentHandler.Instance.mapContent.resourceLocations, row => row.id == id && row.level == level);
        public ExpeditionGatherInfo? GetExpeditionGatherInfo(string id) => null;
        public ExpeditionGatherInfo? GetLocationGatherInfo(string? id) => null;
        public int GetSecondsUntilMonstersDespawn() => -1;
        public int GetHuntEnergyCost(MonsterLocationContent? monster) => 0;
        public int GetHuntEnergyCost(IntVector2 place) => 0;
        public int GetMaxExpeditionArmySize(ExpeditionTask task, IEnumerable<string> heroes, int level) => 400;
        public bool IsTargetWithinRange(IntVector2 target) => true;
        public bool CanStartExpedition(ExpeditionStartParams wanted) => true;
        public bool CanStartExpedition(ExpeditionStartParams wanted, out ExpeditionOperationError error)
        {
            error = default;
            return true;
        }

        public bool CanShowHostileExpeditionTimers() => false;
        public bool CanRecallExpedition(string id) => false;
        public ItemStack? GetRecallExpeditionCost(string id) => null;
        public ItemStack? GetScoutCost(KingdomMapLocation field) => null;
        public RequestAsyncOp? LoadArea(IntVector2 around) => null;
        public void SwitchMap(int id) { }
        public void SwitchMapBack() { }
        public void StartExpedition(ExpeditionStartParams wanted) { }
        public void RecallExpedition(string id) { }
        public void RecallOccupyingExpedition(IntVector2 place) { }
        public void LoadScoutCost(IntVector2 place) { }
        public void LoadOwnExpeditions() { }
        public void LoadHostileExpeditions() { }
    }

    extension(TownRelocator relocator)
    {
        public static Action<KingdomMapPoint>? RelocationInfoChanged { get => null; set { } }
        public static Action<KingdomMapPoint>? TownRelocatedEvent { get => null; set { } }

        public bool CanRelocateTown() => false;
        public bool CanRandomlyRelocateTown() => false;
        public RelocatorContent? GetBestAvailableRelocatorItemContent(Predicate<RelocatorContent> suits) => null;
        public bool HasScalableRelocationCost(string itemId, KingdomMapPoint target) => false;
        public RelocationInfo? GetRelocationInfo(KingdomMapPoint target) => null;
        public void FetchRelocationInfo(int kingdomId, IntVector2 place) { }
    }

    extension(ResearchManager research)
    {
        public bool HasEffect(string effectId) => research.GetEffectValue(effectId) > 0;
        public int GetMonsterHuntLevel() => 5;
        public string? GetMonsterHuntTechId(int level) => null;
        public string? GetScoutTechId() => null;
    }

    extension(UnitManager units)
    {
        public IEnumerable<int> GetAvailableUnitTiers() => [];
        public IEnumerable<UnitContent> GetUnitsContent(UnitType type, int tier) => [];
        public long GetArmyCapacity(Army army) => 0;
        public int GetArmySpeed(Army army) => -1;
    }

    extension(Hero)
    {
        public static Rarity GetRarity(string? grade) => Rarity.Common;
    }

    extension(HeroManager heroes)
    {
        public Hero? GetSpecificHero(string instanceId) => null;
        public IEnumerable<Hero> GetAvailableHeroes() => [];
        public string[]? GetExpeditionDefaultHeroes(ExpeditionTask task) => null;
        public void SetExpeditionDefaultHeroes(ExpeditionTask task, IEnumerable<string> ids) { }
        public void ClearExpeditionDefaultHeroes(ExpeditionTask task) { }
    }

    extension(GuildManager guild)
    {
        public BookmarkKeeper Bookmarks => new();
        public bool CanSendSupply() => false;
        public GuildInfo.Member? GetMemberInfo(string? playerId) => guild.GetOwnGuildInfo()?.members.Find(member => member.id == playerId);
    }
}

enum ExpeditionOperationError { None, RequiredBuildingMissing, RequiredGuild, RallyAlreadyStarted, TargetAlreadyRalliedAgainst, TooManyExpeditions, TargetTooFarAway }

sealed record KingdomMapCircle(IntVector2 center, float radius);

sealed class KingdomMapInfo
{
    public sealed record Level(int number, int size);
}

sealed class HuntInfoKeeper
{
    public static Action? ConsecutiveBonusChangedEvent { get => null; set { } }
    public bool ConsecutiveBonusActive => false;
    public KingdomMapPoint? consecutiveAttackBonusLocation => null;
    public int consecutiveAttackBonus => 0;
}

public sealed class Bookmark
{
    public enum Type { Enemies, Favourite, Friends }

    public enum EventType { Loaded, Added, Deleted, Edited }

    public string id = "", name = "";
    public Type type = Type.Favourite;
    public KingdomMapPoint location = new(0, new());
}

sealed class BookmarkKeeper
{
    public static Action<Bookmark.EventType>? ChangedEvent { get => null; set { } }
    public List<Bookmark> bookmarks = [];
    public bool Dirty => false;
    public int Count => bookmarks.Count;
    public int CountMax => 50;
    public bool CanManage() => true;
    public bool CanAdd() => true;
    public void Load() { }
    public void Add(Bookmark bookmark) { }
    public void Edit(string id, string name) { }
    public void Delete(string id) { }
}

sealed record RelocationInfo(int kingdomId, ItemStack scalingCost);

sealed class GuildSupplyWindow
{
    public sealed record Data(GuildInfo.Member member) : Window.IData;
}

sealed class ChatWindow
{
    public sealed record Data(bool useGoto, int gotoK, int gotoX, int gotoY) : Window.IData;
}

sealed class SelectHeroesWindow
{
    public sealed record Data(string[] startingHeroes, bool allowEmpty, Action<string[]> callback) : Window.IData;
}
