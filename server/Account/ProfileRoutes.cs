using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;
using Ostrevalde.Server.Guilds;

namespace Ostrevalde.Server.Account;

/// <summary>Who a player is: to himself and to others.</summary>
static class ProfileRoutes
{
    record NameBody(string newName);
    record ExperienceBody(float amount);
    record StatisticBody(string type, long value = 0);

    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.User.Get, Own);
        routes.On(ServerMethods.User.GetById, ById);
        routes.On(ServerMethods.User.GetByName, ByName);
        routes.On<NameBody>(ServerMethods.User.SetName, SetName);
        routes.On<NameBody>(ServerMethods.User.CheckNameValid, CheckName);
        routes.On(ServerMethods.UserProfile.LoadStats, call => Answer.Ok(call.Player.Profile.Statistics));
        routes.On(ServerMethods.UserProfile.ClaimLevel, ClaimLevel);
        routes.On(ServerMethods.UserProfile.ClaimRater, ClaimRater);
        routes.On<ExperienceBody>(ServerMethods.UserProfile.DebugAddExp, AddExperience);
        routes.On(ServerMethods.UserProfile.DebugResetExp, ResetExperience);
        routes.On<StatisticBody>(ServerMethods.UserProfile.DebugReset, ResetStatistic);
        routes.On(ServerMethods.UserProfile.DebugResetAll, ResetStatistics);
        routes.On<StatisticBody>(ServerMethods.UserProfile.DebugChange, ChangeStatistic);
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
            fieldBuffs = player.HuntRow?.ToWire() ?? [],
            guild = player.Guild,
            applications = call.ApplicationsOf(player),
            guildGifts = player.Membership.Gifts,
            guildCoins = new { recentlyEarned = player.Membership.CoinsToday(call.Now), resetDate = Resets.NextDaily(call.Now) },
            guildJoiningCooldown = player.Membership.JoinableFrom > call.Now ? player.Membership.JoinableFrom.ToUnixMilliseconds() : 0,
            guildGiftAnonymity = player.Membership.IsModest,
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

    static Answer ById(Call call) => Public(call, call.Path(0));

    static Answer ByName(Call call) => Public(call, call.World.Names.PlayerOf(call.Path(0)) ?? "");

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
