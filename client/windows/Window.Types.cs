namespace Ostrevalde.Client;

partial class Window
{
    /// <summary>Windows of one group replace each other.</summary>
    public enum ExclusivityFlag { None, Screen, Building, Popup, KingdomTile, Map, MapArmy }

    public enum Type
    {
        None, Construction, BuildingGeneric, BuildingWall, UnitTrain, TimeSkip, QuantityPicker, KingdomTileGeneric,
        KingdomArmyPicker, KingdomMonster, ExpeditionInfo, TownMap, KingdomMap, Inbox, ButtonGroupAction,
        ButtonGroupAccept, InboxDetailsStackable, InboxDetailsBattle, BuildingInfirmary, GuildMain, Chat,
        GuildDiplomacy, GuildPopup, GuildJoin, GuildAssist, GuildRally, GuildRallyBoost, SendMessage, GuildHelp,
        GuildGift, GuildMembersList, GuildSupply, GuildMilitaryAssist, GuildMember, GuildCreate, GuildLogoDesign,
        GuildSettings, PopupInputLineSingle, PopupInputLineMulti, GuildLanguage, ItemUse, GuildRankings, Inventory,
        GenericPopup, TechnologyTree, BuildingLevelStat, TroopStrengths, MissingResource, HeroSelect, HeroList,
        HeroDetails, TechnologyDetails, BuildingSpecialStat, ArmyOwnStatusList, ArmyEnemyStatusList, ArmyOwnDetails,
        ArmyEnemyDetails, PricedEdit, GuildDelete, GenericResponseError, ResourceStockpile, Shop, Options,
        TrapStrengths, GuildRallyDetails, BattleReport, Bookmarks, BookmarkCreate, OperationBusy, ItemPopup,
        MonthlyOfferDetails, Rankings, CreateUser, ChooseRace, ChatDetails, Quests, UserProfile, HeroLeaderSelect,
        HeroExpAdd, HeroGear, HeroUprank, HeroSoul, ResourceFlight, RankingPlayerDetails, TimeSkipSummary,
        AccountMigration, AccountRestore, UserLevelUp, Campaign, CampaignMilestones, InboxDetailsMail,
        InboxDetailsScout, InboxDetailsHunt, CampaignChapter, CampaignStageReward, CampaignHeroSelect, Rater,
        GuildSendMessage = 200, Debug = 999,
    }
}
