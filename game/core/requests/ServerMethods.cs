/*
 * Lists the server's calls as read-only entries, grouped by subject in nested static classes, and
 * gathers them by reflection into one array that TryGetMethod searches. Callers either use an
 * entry directly, as Loader does with Other.Time.address and User.Create.code, or find one by a
 * condition. Each entry joins a number, an HTTP verb and an address in which {0}, {1} and {2} mark
 * values to be filled in. Each group keeps to its own hundred of codes, and entries whose names
 * start with Debug sit at 93 or above within it. Codes are unique across the groups, and a new
 * entry must keep them so.
 */
namespace Ostrevalde.Game.Core;

using static Ostrevalde.RequestHandler.RequestVerb;

/// <summary>Every call that the server knows. The code names the call where a player reports a fault.</summary>
public static class ServerMethods
{
    /// <summary>
    /// A record struct compares by value, so two entries are equal when code, verb and address all
    /// are. Its members are properties, not public fields, so the scan below finds nothing in this
    /// type although it is a nested type too.
    /// </summary>
    public readonly record struct Method(int code, string verb, string address);

    /// <summary>
    /// The scan sees public nested types and their public static fields, so an entry in a new
    /// public group is found without being registered here. The cast demands that each such field
    /// hold a Method: a public string constant in a group, for instance, would throw while this
    /// class is initialised and leave TryGetMethod unusable. Reflection promises no order, so
    /// nothing may depend on where an entry stands in the array.
    /// </summary>
    static readonly Method[] methods = [.. typeof(ServerMethods).GetNestedTypes().SelectMany(group => group.GetFields())
        .Where(field => field.IsStatic).Select(field => (Method)field.GetValue(null)!)];

    /// <summary>Without a match the method is one that no server has.</summary>
    public static bool TryGetMethod(Predicate<Method> match, out Method method)
    {
        // The first match wins, and FindIndex gives -1 for none. As the array's order is not
        // guaranteed, the condition should fit one entry at most: a code does, while a verb such
        // as GET fits many.
        var index = Array.FindIndex(methods, match);
        // The fallback is a filled Method, so a caller that ignores the result can still read its
        // verb and address. Its code -1 equals no listed code, the lowest being 1.
        method = index < 0 ? new(-1, GET, "/invalid") : methods[index];
        return index >= 0;
    }

    /// <summary>
    /// Codes 1 to 99. Accounts are split over two address roots, /auth for registering, logging in
    /// and linking, and /user for the rest, so the root alone does not tell the group.
    /// </summary>
    public static class User
    {
        /// <summary>
        /// Loader compares the code of a failed call with Create.code and leaves out its general
        /// error message for that one, so Create must keep a code of its own.
        /// </summary>
        public static readonly Method
            Create = new(1, POST, "/auth/register"),
            Get = new(3, GET, "/user"),
            GetById = new(4, GET, "/user/get/{0}"),
            GetByName = new(5, GET, "/user/name/{0}"),
            Login = new(6, POST, "/auth/login"),
            SetInstanceId = new(8, POST, "/user/instanceid/set"),
            SetName = new(9, POST, "/user/set/name"),
            CheckNameValid = new(10, POST, "/user/check/valid"),
            LinkToFB = new(11, POST, "/auth/link/to/fb"),
            LinkFromFB = new(12, POST, "/auth/link/from/fb"),
            DebugUnlinkFromFB = new(99, POST, "/debug/unlink/fb");
    }

    /// <summary>
    /// Codes 101 to 199. Calls on a building that already stands or is in work carry one value in
    /// the address, so 17 turns "/building/upgrade/{0}" into "/building/upgrade/17"; Construct has
    /// no such place.
    /// </summary>
    public static class Town
    {
        /// <summary>
        /// WallRepair is a PATCH, unlike the other changes in this group, which are POSTs. A
        /// request sent with the wrong verb would not be the call listed here.
        /// </summary>
        public static readonly Method
            Get = new(101, GET, "/town"),
            WallRepair = new(102, PATCH, "/town/wallhp/speedup"),
            Construct = new(103, POST, "/building/build"),
            Upgrade = new(104, POST, "/building/upgrade/{0}"),
            Demolish = new(105, POST, "/building/demolish/{0}"),
            Cancel = new(106, POST, "/building/cancel/{0}"),
            Shorten = new(107, POST, "/building/speedup/{0}"),
            Move = new(108, POST, "/building/move/{0}"),
            Relocate = new(109, POST, "/town/relocate"),
            RelocateCheck = new(110, POST, "/town/relocate/check"),
            DebugResetBuffs = new(194, POST, "/debug/buffs/reset"),
            DebugSetWallHp = new(195, POST, "/debug/building/change/wall/hp"),
            DebugRelocate = new(196, POST, "/debug/relocate"),
            DebugChangeLevel = new(197, POST, "/debug/building/change-level"),
            DebugDemolish = new(198, POST, "/debug/building/demolish/{0}"),
            DebugSetResources = new(199, POST, "/debug/set/resources");
    }

    /// <summary>
    /// Codes 201 to 299. Troops and traps have parallel calls under different words: training is
    /// /troops/train but /traps/build, and healing is /troops/heal but /traps/repair, so one
    /// address cannot be derived from the other by swapping the root.
    /// </summary>
    public static class Units
    {
        /// <summary>
        /// Cancel and Shorten entries need a value in the address, while Start and Dismiss entries
        /// have no place for one. The entries are not sorted by code: TrapDismiss, 215, stands
        /// before TroopHealStart, 206.
        /// </summary>
        public static readonly Method
            Get = new(201, GET, "/army"),
            TroopTrainStart = new(202, POST, "/troops/train"),
            TroopTrainCancel = new(203, POST, "/troops/cancel/{0}"),
            TroopTrainShorten = new(204, POST, "/troops/speedup/{0}"),
            TroopDismiss = new(205, POST, "/troops/dismiss"),
            TrapDismiss = new(215, POST, "/traps/dismiss"),
            TroopHealStart = new(206, POST, "/troops/heal/start"),
            TroopHealCancel = new(207, POST, "/troops/heal/cancel/{0}"),
            TroopHealShorten = new(208, POST, "/troops/heal/speedup/{0}"),
            TrapTrainStart = new(209, POST, "/traps/build"),
            TrapTrainCancel = new(210, POST, "/traps/cancel/{0}"),
            TrapTrainShorten = new(211, POST, "/traps/speedup/{0}"),
            TrapHealStart = new(212, POST, "/traps/repair/start"),
            TrapHealCancel = new(213, POST, "/traps/repair/cancel/{0}"),
            TrapHealShorten = new(214, POST, "/traps/repair/speedup/{0}"),
            DebugClearWoundedTroops = new(293, POST, "/debug/troops/wounded/clear"),
            DebugClearDamagedTraps = new(294, POST, "/debug/traps/damaged/clear"),
            DebugAddTrap = new(295, POST, "/debug/add/traps"),
            DebugSetTroops = new(296, PATCH, "/debug/set/troops/guard"),
            DebugGetStats = new(297, GET, "/debug/army/stats/{0}"),
            DebugAddWoundedTroops = new(298, POST, "/debug/add/troops/wounded"),
            DebugAddDamagedTraps = new(299, POST, "/debug/add/traps/damaged");
    }

    /// <summary>
    /// Codes 301 to 399. The addresses lie under /expedition, /army and /watchtower, and the codes
    /// are not in sequence, so look for a free number through the whole list before adding one.
    /// </summary>
    public static class Expeditions
    {
        /// <summary>
        /// ProtoGet and ProtoGetByKingdom mirror Get and GetByKingdom with /proto added to the
        /// path, so a change to one pair probably concerns the other. Recall and Shorten take a
        /// value in the address; RecallRallyAllies, RecallAssistAllies and DebugShorten do not.
        /// </summary>
        public static readonly Method
            Get = new(301, GET, "/expedition/all/public-info"),
            GetByKingdom = new(302, GET, "/expedition/all/public-info/{0}"),
            GetById = new(303, GET, "/expedition/info/{0}"),
            GetOwn = new(304, GET, "/expedition/own"),
            Start = new(305, POST, "/expedition/start"),
            Recall = new(306, POST, "/expedition/cancel/{0}"),
            Shorten = new(307, POST, "/expedition/speedup/{0}"),
            GetHostileInfo = new(310, GET, "/watchtower/info"),
            GetRallies = new(311, GET, "/expedition/rallies"),
            RecallRallyAllies = new(312, POST, "/expedition/rally-ally/cancel"),
            ProtoGet = new(320, GET, "/expedition/proto/all/public-info"),
            ProtoGetByKingdom = new(321, GET, "/expedition/proto/all/public-info/{0}"),
            GetAssists = new(313, GET, "/army/military-assist"),
            GetReinforceStatus = new(314, GET, "/army/reinforce/limit/{0}"),
            RecallAssistAllies = new(315, POST, "/expedition/military-assist/cancel"),
            DebugShorten = new(399, POST, "/debug/expedition/speedup");
    }

    /// <summary>
    /// Codes 401 to 405, all of them reads by GET.
    /// </summary>
    public static class Kingdoms
    {
        /// <summary>
        /// The order of the values matters where there are several: 3, 40 and 50 turn
        /// "/field/{0}/scan/{1}/{2}" into "/field/3/scan/40/50". GetScoutCost takes two values, and
        /// too few would make string.Format throw.
        /// </summary>
        public static readonly Method
            GetInfo = new(401, GET, "/kingdom"),
            GetInfoById = new(402, GET, "/kingdom/get/{0}"),
            GetArea = new(403, GET, "/field/{0}/scan/{1}/{2}"),
            GetScoutCost = new(404, GET, "/field/scout/cost/{0}/{1}"),
            ProtoGetArea = new(405, GET, "/field/proto/{0}/scan/{1}/{2}");
    }

    /// <summary>
    /// Codes 501 to 512. Several addresses begin with another entry's whole address, such as
    /// /inbox/delete and /inbox/delete/read, so a condition that tests only the beginning could
    /// pick the wrong call.
    /// </summary>
    public static class Inbox
    {
        /// <summary>
        /// The ToDate entries are the plain ones with one more value at the end: Get takes one and
        /// GetToDate two, GetFav none and GetFavToDate one.
        /// </summary>
        public static readonly Method
            GetInfo = new(501, GET, "/inbox/info"),
            Get = new(502, GET, "/inbox/category/{0}"),
            GetToDate = new(503, GET, "/inbox/category/{0}/{1}"),
            Claim = new(504, POST, "/inbox/claim/{0}"),
            ClaimAll = new(505, POST, "/inbox/claim"),
            Delete = new(506, POST, "/inbox/delete"),
            Read = new(507, GET, "/inbox/read/{0}"),
            MarkFav = new(508, POST, "/inbox/favourite/{0}"),
            GetFav = new(509, GET, "/inbox/favourites"),
            GetFavToDate = new(510, GET, "/inbox/favourites/{0}"),
            Send = new(511, POST, "/inbox/send"),
            DeleteAllRead = new(512, POST, "/inbox/delete/read");
    }

    /// <summary>
    /// Codes 601 to 699. The subject makes the group, not the address: gifts lie under
    /// /reward/gift, guild mail under /inbox and GiftAnonymityChange under /user.
    /// </summary>
    public static class Guilds
    {
        /// <summary>
        /// In Get the value belongs to the query, so page 2 gives "/guild/find?page=2", and
        /// comparing a bare path with this address finds no match. Join and InviteAccept carry
        /// their value in the middle, "/guild/{0}/join", not at the end.
        /// </summary>
        public static readonly Method
            GetOwn = new(630, GET, "/guild"),
            Get = new(601, GET, "/guild/find?page={0}"),
            GetById = new(602, GET, "/guild/get/{0}"),
            Create = new(603, POST, "/guild/create"),
            CheckValid = new(604, POST, "/guild/check/valid"),
            Edit = new(605, POST, "/guild/edit/info"),
            Delete = new(606, POST, "/guild/delete"),
            Join = new(607, POST, "/guild/{0}/join"),
            Leave = new(608, POST, "/guild/leave"),
            ChangeRecruitStyle = new(609, POST, "/guild/recruitment"),
            ChangeMemberRank = new(610, POST, "/guild/change/rank/{0}"),
            ChangeKingdom = new(611, POST, "/guild/change/kingdom/{0}"),
            ApplicationsGet = new(612, GET, "/guild/applications"),
            ApplicationAccept = new(613, POST, "/guild/application/{0}/accept"),
            ApplicationReject = new(614, POST, "/guild/application/{0}/reject"),
            ApplicationCancel = new(615, POST, "/guild/application/{0}/cancel"),
            MembersGet = new(616, GET, "/guild/members"),
            MemberRemove = new(617, POST, "/guild/member/{0}/remove"),
            Invite = new(618, POST, "/guild/invite/{0}"),
            InviteAccept = new(619, POST, "/guild/{0}/accept"),
            GiftOpen = new(620, POST, "/reward/gift/open/one/{0}"),
            GiftOpenAll = new(621, POST, "/reward/gift/open/all"),
            GiftDelete = new(622, POST, "/reward/gift/delete/one/{0}"),
            GiftDeleteAll = new(623, POST, "/reward/gift/delete/all"),
            MailSend = new(624, POST, "/inbox/guild/send"),
            ChangeLeader = new(625, POST, "/guild/transfer/leader/{0}"),
            TakeoverLeader = new(626, POST, "/guild/takeover/leader"),
            HelpAlly = new(627, POST, "/guild/help"),
            HelpAllAllies = new(628, POST, "/guild/help/all"),
            HelpRequest = new(629, POST, "/guild/help/start"),
            GiftAnonymityChange = new(631, POST, "/user/set/gift/anonymity"),
            DebugAddGift = new(696, POST, "/debug/guild/gift/add"),
            DebugChangeBox = new(697, POST, "/debug/guild/box/change"),
            DebugChangeKeys = new(698, POST, "/debug/guild/keys/set"),
            DebugChangeExp = new(699, POST, "/debug/guild/exp/change");
    }

    /// <summary>
    /// Codes 701 to 799. Shorten and Cancel name their target in the address; Start and the debug
    /// changes do not.
    /// </summary>
    public static class Research
    {
        public static readonly Method
            Status = new(701, GET, "/research"),
            Start = new(702, POST, "/research/start"),
            Shorten = new(703, POST, "/research/speedup/{0}"),
            Cancel = new(704, POST, "/research/cancel/{0}"),
            DebugChangeLevel = new(796, POST, "/debug/change/technology"),
            DebugUnlockAll = new(797, POST, "/debug/perks/unlock/all"),
            DebugLocKAll = new(798, POST, "/debug/perks/reset/all"),
            DebugGetEffects = new(799, GET, "/debug/perks/all");
    }

    /// <summary>
    /// Codes 801 to 807, all GET. The kingdom lists take their value in the middle, so 12 gives
    /// "/leaderboard/kingdom/12/users", while the overall and elite lists take none.
    /// </summary>
    public static class Rankings
    {
        public static readonly Method
            GetOverall = new(801, GET, "/leaderboard/overall/users"),
            GetKingdom = new(802, GET, "/leaderboard/kingdom/{0}/users"),
            GetGuilds = new(804, GET, "/leaderboard/overall/guilds"),
            GetElitePlayers = new(805, GET, "/leaderboard/elite/users"),
            GetEliteGuilds = new(806, GET, "/leaderboard/elite/guilds"),
            GetKingdomGuilds = new(807, GET, "/leaderboard/kingdom/{0}/guilds");
    }

    /// <summary>
    /// Codes 901 to 999. None of these addresses has a place for a value, so whatever a purchase or
    /// item use concerns has to travel outside the address.
    /// </summary>
    public static class Inventory
    {
        /// <summary>
        /// A name with Load does not promise a plain read: StoreLoadStatus is a GET, but
        /// StoreLoadOfferStatus is a POST to a "set" address. DebugClearItems is the one PUT in the
        /// whole table.
        /// </summary>
        public static readonly Method
            StoreGuildBuy = new(901, POST, "/shop/guild/buy"),
            StoreHardBuy = new(902, POST, "/shop/premium/buy"),
            UseItem = new(903, POST, "/backpack/use"),
            BuyAndUseItem = new(904, POST, "/shop/premium/buy-and-use"),
            RedeemIAP = new(905, POST, "/purchase/finalize"),
            StoreLoadStatus = new(906, GET, "/shop"),
            StoreClaimGrowth = new(907, POST, "/shop/claim/growth"),
            StoreClaimMonthlyPremium = new(908, POST, "/shop/claim/monthly/premium"),
            StoreClaimMonthlyNormal = new(909, POST, "/shop/claim/monthly/normal"),
            StoreLoadOfferStatus = new(910, POST, "/shop/set/offer/group"),
            DebugStoreTimeSkip = new(995, POST, "/debug/shop/time-change"),
            DebugStoreReset = new(996, POST, "/debug/shop/reset"),
            DebugClearItems = new(997, PUT, "/debug/backpack/clear"),
            DebugRedeemIAP = new(998, POST, "/debug/purchase/finalize"),
            DebugSetItems = new(999, POST, "/debug/set/items");
    }

    /// <summary>
    /// Codes 1001 to 1099. The addresses have no place for a value, and Get alone is a GET. The
    /// debug codes run downwards from 1099, so the next free one is 1095.
    /// </summary>
    public static class Heroes
    {
        public static readonly Method
            Get = new(1001, GET, "/hero/all"),
            SetStation = new(1002, POST, "/army/station"),
            Upgrade = new(1003, POST, "/hero/grade/upgrade"),
            ShortenUpgrade = new(1004, POST, "/hero/grade/speedup"),
            UseExpItem = new(1005, POST, "/hero/exp/item"),
            Uprank = new(1006, POST, "/hero/rank/upgrade"),
            ShortenUprank = new(1007, POST, "/hero/rank/speedup"),
            SetGear = new(1008, POST, "/hero/equip/item"),
            DebugEditHero = new(1099, POST, "/debug/hero/edit"),
            DebugEditAllHeroes = new(1098, POST, "/debug/hero/edit/all"),
            DebugResetHero = new(1097, POST, "/debug/hero/reset"),
            DebugResetAllHeroes = new(1096, POST, "/debug/hero/reset/all");
    }

    /// <summary>
    /// Codes 1101 to 1106. Kingdom and guild chats have a send and a history without values, while
    /// both diplomacy calls need one in the address.
    /// </summary>
    public static class Chats
    {
        public static readonly Method
            KingdomChatSend = new(1101, POST, "/chat/kingdom/send"),
            KingdomChatHistory = new(1102, GET, "/chat/kingdom/history"),
            GuildChatSend = new(1103, POST, "/chat/guild/send"),
            GuildChatHistory = new(1104, GET, "/chat/guild/history"),
            DiplomacyChatHistory = new(1105, GET, "/chat/diplomacy/history/{0}"),
            DiplomacyChatDelete = new(1106, DELETE, "/chat/diplomacy/delete/{0}");
    }

    /// <summary>
    /// Codes 1201 to 1299, for calls that fit no other subject. ReportBug takes the top code and a
    /// /debug address, though its name lacks the Debug prefix.
    /// </summary>
    public static class Other
    {
        /// <summary>
        /// Time is a HEAD request, whose answer by the rules of HTTP has no body, so whatever it
        /// tells must come from status or headers. Loader pings this address when the initial data
        /// cannot be loaded.
        /// </summary>
        public static readonly Method
            Time = new(1201, HEAD, "/core/ping"),
            BattleSimulate = new(1202, POST, "/simulate/battle"),
            MonsterSimulate = new(1203, POST, "/simulate/attack-monster"),
            Version = new(1204, GET, "/core/version"),
            TimeVersioned = new(1205, GET, "/core/time"),
            ReportBug = new(1299, POST, "/debug/bug/report");
    }

    /// <summary>
    /// Codes 1301 to 1314, in two parallel sets: a guild entry's code is its personal counterpart's
    /// plus 10, so Edit is 1303 and GuildEdit 1313.
    /// </summary>
    public static class Bookmarks
    {
        /// <summary>
        /// Load and GuildLoad end in a slash, which an exact comparison of addresses must include.
        /// Edit is a PATCH and Delete a DELETE, each with one value.
        /// </summary>
        public static readonly Method
            Load = new(1301, GET, "/user/bookmark/"),
            Add = new(1302, POST, "/user/bookmark/add"),
            Edit = new(1303, PATCH, "/user/bookmark/edit/{0}"),
            Delete = new(1304, DELETE, "/user/bookmark/delete/{0}"),
            GuildLoad = new(1311, GET, "/guild/bookmark/"),
            GuildAdd = new(1312, POST, "/guild/bookmark/add"),
            GuildEdit = new(1313, PATCH, "/guild/bookmark/edit/{0}"),
            GuildDelete = new(1314, DELETE, "/guild/bookmark/delete/{0}");
    }

    /// <summary>
    /// Codes 1401 to 1499, spread over /statistic and /user, with the debug calls split in the same
    /// way. None takes a value in the address.
    /// </summary>
    public static class UserProfile
    {
        public static readonly Method
            LoadStats = new(1401, GET, "/statistic"),
            ClaimLevel = new(1402, POST, "/user/claim/lvl"),
            ClaimRater = new(1403, POST, "/user/claim/rater"),
            DebugAddExp = new(1495, POST, "/debug/user/xp/add"),
            DebugResetExp = new(1496, POST, "/debug/user/xp/reset"),
            DebugReset = new(1497, POST, "/debug/statistic/reset/one"),
            DebugResetAll = new(1498, POST, "/debug/statistic/reset/all"),
            DebugChange = new(1499, POST, "/debug/statistic/change");
    }

    /// <summary>
    /// Codes 1501 to 1599. For recurring quests, completing and claiming are separate calls, each
    /// with a daily and a weekly address.
    /// </summary>
    public static class Quest
    {
        /// <summary>
        /// DebugResetAllType takes its value in the middle: "daily" gives
        /// "/debug/quest/daily/reset/all", which differs from DebugResetDaily only in its last
        /// part, all against one.
        /// </summary>
        public static readonly Method
            Get = new(1501, GET, "/quest/status"),
            Claim = new(1502, POST, "/quest/claim/{0}"),
            GetRecurring = new(1503, GET, "/quest/recurring"),
            CompleteDaily = new(1504, POST, "/quest/recurring/complete/daily"),
            CompleteWeekly = new(1505, POST, "/quest/recurring/complete/weekly"),
            ClaimRewardDaily = new(1506, POST, "/quest/recurring/claim/daily"),
            ClaimRewardWeekly = new(1507, POST, "/quest/recurring/claim/weekly"),
            DebugResetAllType = new(1594, POST, "/debug/quest/{0}/reset/all"),
            DebugResetMain = new(1595, POST, "/debug/quest/main/reset/one"),
            DebugResetDaily = new(1596, POST, "/debug/quest/daily/reset/one"),
            DebugResetWeekly = new(1597, POST, "/debug/quest/weekly/reset/one"),
            DebugChangeDaily = new(1598, POST, "/debug/quest/daily/change"),
            DebugChangeWeekly = new(1599, POST, "/debug/quest/weekly/change");
    }

    /// <summary>
    /// Codes 1601 to 1699, without values in the addresses. The debug codes run downwards from
    /// 1699, leaving 1694 as the next free one.
    /// </summary>
    public static class Campaign
    {
        public static readonly Method
            Get = new(1601, GET, "/campaign"),
            StageAttempt = new(1602, POST, "/campaign/stage/attempt"),
            StageAuto = new(1603, POST, "/campaign/stage/auto"),
            ChapterClaim = new(1604, POST, "/campaign/chapter/claim"),
            DebugResetAll = new(1699, POST, "/debug/campaign/reset/all"),
            DebugResetChapters = new(1698, POST, "/debug/campaign/reset/chapters"),
            DebugResetStages = new(1697, POST, "/debug/campaign/reset/stages"),
            DebugUnlockStage = new(1696, POST, "/debug/campaign/unlock/stage"),
            DebugForceStage = new(1695, POST, "/debug/campaign/stage/force");
    }
}
