using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;
using Ostrevalde.Server.Guilds;

namespace Ostrevalde.Server.Account;

/// <summary>Who a player is: to himself and to others.</summary>
static class ProfileRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.User.Get, Own);
        routes.On(ServerMethods.User.GetById, ById);
        routes.On(ServerMethods.User.GetByName, ByName);
        routes.On(ServerMethods.User.SetName, SetName);
        routes.On(ServerMethods.User.CheckNameValid, CheckName);
        routes.On(ServerMethods.UserProfile.LoadStats,
            call => call.Player.Profile.Statistics.ToDictionary(statistic => statistic.Key,
                statistic => (double)statistic.Value));
        routes.On(ServerMethods.UserProfile.ClaimLevel, ClaimLevel);
        routes.On(ServerMethods.UserProfile.ClaimRater, ClaimRater);
        routes.On(ServerMethods.UserProfile.DebugAddExp, AddExperience);
        routes.On(ServerMethods.UserProfile.DebugResetExp, ResetExperience);
        routes.On(ServerMethods.UserProfile.DebugReset, ResetStatistic);
        routes.On(ServerMethods.UserProfile.DebugResetAll, ResetStatistics);
        routes.On(ServerMethods.UserProfile.DebugChange, ChangeStatistic);
    }

    static UserOwn Own(Call call)
    {
        var player = call.Player;
        var profile = player.Profile;
        var guild = player.Membership;
        return new()
        {
            _id = player.Id,
            name = player.Name,
            race = player.Race,
            lvl = profile.Level,
            experience = profile.Experience,
            claimedLvl = profile.ClaimedLevel,
            energy = profile.Energy,
            stamina = profile.Stamina,
            backpack = [.. player.Backpack.Select(item => new UserOwn.BackpackItem(item.Key, item.Value))],
            activeBuffs = [.. player.Buffs.Select(buff =>
                new BuffResponse(buff.buffId, buff.startTimestamp, buff.finishTimestamp))],
            fieldBuffs = player.HuntRow is { } row ? [row.ToWire()] : [],
            guild = player.Guild,
            applications = [.. call.ApplicationsOf(player)],
            guildGifts = [.. guild.Gifts],
            guildCoins = new(guild.CoinsToday(call.Now), Resets.NextDaily(call.Now)),
            guildJoiningCooldown = guild.JoinableFrom > call.Now ? guild.JoinableFrom : null,
            guildGiftAnonymity = guild.IsModest,
            relocatorStarterExpiration = player.StarterRelocatorEnds,
            might = Might(player),
            stats = new(profile.DefeatedUnits),
            fb = profile.SocialAccount,
            lacksSecretWord = profile is { SocialAccount: not "", SecretWord: null },
            raterClaimed = profile.RaterClaimed,
        };
    }

    public static UserOwn.MightStatus Might(Player player) =>
        new(player.Town.Might, player.Heroes.Might, player.Research.Might, player.Army.Might, traps: 0, player.Quests.Might);

    static UserPublic ById(Call call) => Public(call, call.Path(0));

    static UserPublic ByName(Call call) => Public(call, call.World.Names.PlayerOf(call.Path(0)) ?? "");

    static UserPublic Public(Call call, string id)
    {
        var player = Refuse.IfNull(call.FindPlayer(id), "player", ServerError.UserDoesNotExist);
        var guild = call.World.Guilds.Find(player.Guild);
        return new()
        {
            _id = player.Id,
            name = player.Name,
            race = player.Race,
            avatar = player.Heroes.Avatar,
            might = player.Might,
            lvl = player.Profile.Level,
            guildId = player.Guild,
            guildTag = guild?.Tag ?? "",
            guildName = guild?.Name ?? "",
            location = new(player.Castle, player.Kingdom),
            troopKilled = player.Profile.DefeatedUnits,
        };
    }

    static NameResponse SetName(Call call, NameRequest body)
    {
        var player = call.Player;
        player.Pay(GameConstants.ItemChangeName, 1);
        call.World.Names.Release(player.Name);
        call.World.Names.Take(body.newName, player.Id);
        player.Name = body.newName;
        player.TellKingdom(call);
        return new(player.Name);
    }

    // The answer's name is the fault, and empty for a good name.
    static NameResponse CheckName(Call call, NameRequest body) =>
        new(call.World.Names.Fault(body.newName, call.Player.Id) ?? "");

    static ClaimLevelResponse ClaimLevel(Call call)
    {
        var profile = call.Player.Profile;
        var last = profile.ClaimedLevel;
        Refuse.If(last >= profile.Level, "nothing to claim");
        profile.ClaimedLevel = profile.Level;
        return new(last, profile.Level);
    }

    static ClaimRaterResponse ClaimRater(Call call)
    {
        var player = call.Player;
        Refuse.If(player.Profile.RaterClaimed, "rating reward", ServerError.AlreadyAwarded);
        player.Profile.RaterClaimed = true;
        var rewards = Tables.Rows<RaterData>("rater_rewards").ToArray();
        player.Gain(rewards.Select(reward => KeyValuePair.Create(reward.item_id, (long)reward.amount)));
        return new([.. rewards.Select(reward => new ItemStackResponse(reward.item_id, reward.amount))]);
    }

    static void AddExperience(Call call, ExperienceRequest body)
    {
        call.Player.GainExperience(call, body.amount);
    }

    static void ResetExperience(Call call)
    {
        call.Player.Profile.Level = 1;
        call.Player.Profile.ClaimedLevel = 1;
        call.Player.Profile.Experience = 0;
    }

    static void ResetStatistic(Call call, StatisticRequest body)
    {
        call.Player.Profile.Statistics.Remove(body.type);
    }

    static void ResetStatistics(Call call)
    {
        call.Player.Profile.Statistics.Clear();
    }

    static void ChangeStatistic(Call call, StatisticRequest body)
    {
        call.Player.Profile.Statistics[body.type] = body.value;
    }
}
