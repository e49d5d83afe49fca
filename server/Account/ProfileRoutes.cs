using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Account;

/// <summary>Who a player is: to himself and to others.</summary>
static class ProfileRoutes
{
    record NameBody(string newName);
    record ExperienceBody(float amount);
    record StatisticBody(string type, long value = 0);

    public static void Map(RouteTable routes)
    {
        routes.Player(3, "GET /user", Own);
        routes.Player(4, "GET /user/get/{id}", ById);
        routes.Player(5, "GET /user/name/{name}", ByName);
        routes.Player<NameBody>(9, "POST /user/set/name", SetName);
        routes.Player<NameBody>(10, "POST /user/check/valid", CheckName);
        routes.Player(1401, "GET /statistic", call => Answer.Ok(call.Player.Profile.Statistics));
        routes.Player(1402, "POST /user/claim/lvl", ClaimLevel);
        routes.Player(1403, "POST /user/claim/rater", ClaimRater);
        routes.Debug<ExperienceBody>(1495, "POST /debug/user/xp/add", AddExperience);
        routes.Debug(1496, "POST /debug/user/xp/reset", ResetExperience);
        routes.Debug<StatisticBody>(1497, "POST /debug/statistic/reset/one", ResetStatistic);
        routes.Debug(1498, "POST /debug/statistic/reset/all", ResetStatistics);
        routes.Debug<StatisticBody>(1499, "POST /debug/statistic/change", ChangeStatistic);
    }

    static Answer Own(Call call)
    {
        var (player, profile) = (call.Player, call.Player.Profile);
        object[] none = [];
        return Answer.Ok(new
        {
            _id = player.Id,
            name = player.Name,
            race = player.Race,
            lvl = profile.Level,
            experience = profile.Experience,
            claimedLvl = profile.ClaimedLevel,
            energy = profile.Energy,
            stamina = profile.Stamina,
            backpack = player.Backpack.Select(item => new { item_id = item.Key, amount = item.Value }),
            activeBuffs = player.Buffs,
            fieldBuffs = none,
            guild = "",
            applications = none,
            guildGifts = none,
            guildCoins = new { recentlyEarned = 0, resetDate = Resets.NextDaily(call.Now) },
            guildJoiningCooldown = 0,
            guildGiftAnonymity = false,
            relocatorStarterExpiration = player.StarterRelocatorEnds,
            might = Might(player),
            stats = new { enemyTroopsDefeated = profile.DefeatedUnits },
            fb = profile.SocialAccount,
            raterClaimed = profile.RaterClaimed,
        });
    }

    public static object Might(Player player) => new
    {
        buildings = player.Town.Might,
        heroes = player.Heroes.Might,
        technology = player.Research.Might,
        troops = player.Army.Might,
        traps = 0,
        quest = 0,
    };

    static Answer ById(Call call) => Public(call, call.Path("id"));

    static Answer ByName(Call call) => Public(call, call.World.Names.PlayerOf(call.Path("name")) ?? "");

    static Answer Public(Call call, string id)
    {
        var player = Refuse.IfNull(call.FindPlayer(id), "player", "UserDoesNotExists");
        var guild = call.World.Guilds.Find(player.Guild);
        return Answer.Ok(new
        {
            _id = player.Id,
            name = player.Name,
            avatar = player.Heroes.Avatar,
            might = player.Might,
            lvl = player.Profile.Level,
            guildId = player.Guild,
            guildTag = guild?.Tag ?? "",
            guildName = guild?.Name ?? "",
            location = new { xy = player.Castle, kingdom = player.Kingdom },
            troopKilled = player.Profile.DefeatedUnits,
        });
    }

    static Answer SetName(Call call, NameBody body)
    {
        var player = call.Player;
        player.Pay("name_changer", 1);
        call.World.Names.Release(player.Name);
        call.World.Names.Take(body.newName, player.Id);
        player.Name = body.newName;
        player.TellKingdom(call);
        return Answer.Ok(new { name = player.Name });
    }

    // The answer's name is the fault, and empty for a good name.
    static Answer CheckName(Call call, NameBody body) => Answer.Ok(new { name = call.World.Names.Fault(body.newName, call.Player.Id) ?? "" });

    static Answer ClaimLevel(Call call)
    {
        var profile = call.Player.Profile;
        var last = profile.ClaimedLevel;
        Refuse.If(last >= profile.Level, "nothing to claim");
        profile.ClaimedLevel = profile.Level;
        return Answer.Ok(new { last, curr = profile.Level });
    }

    static Answer ClaimRater(Call call)
    {
        var player = call.Player;
        Refuse.If(player.Profile.RaterClaimed, "rating reward", "AlreadyAwarded");
        player.Profile.RaterClaimed = true;
        var rewards = Tables.Rows<RaterData>("rater_rewards").ToArray();
        player.Gain(rewards.Select(reward => KeyValuePair.Create(reward.item_id, (long)reward.amount)));
        return Answer.Ok(new { rewards });
    }

    static Answer AddExperience(Call call, ExperienceBody body)
    {
        call.Player.GainExperience(call, body.amount);
        return Answer.Done;
    }

    static Answer ResetExperience(Call call)
    {
        (call.Player.Profile.Level, call.Player.Profile.ClaimedLevel, call.Player.Profile.Experience) = (1, 1, 0);
        return Answer.Done;
    }

    static Answer ResetStatistic(Call call, StatisticBody body)
    {
        call.Player.Profile.Statistics.Remove(body.type);
        return Answer.Done;
    }

    static Answer ResetStatistics(Call call)
    {
        call.Player.Profile.Statistics.Clear();
        return Answer.Done;
    }

    static Answer ChangeStatistic(Call call, StatisticBody body)
    {
        call.Player.Profile.Statistics[body.type] = body.value;
        return Answer.Done;
    }
}
