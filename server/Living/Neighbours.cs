using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;
using Ostrevalde.Server.Guilds;
using Ostrevalde.Server.Heroes;
using Ostrevalde.Server.Map;

namespace Ostrevalde.Server.Living;

/// <summary>Those who live here before the first player comes.</summary>
sealed class Neighbours(Step step)
{
    const int Abroad = 12, GuildsAbroad = 3;

    readonly Random chance = step.Chance;

    /// <summary>The first things that happen in each world.</summary>
    public static void Map(Timeline timeline)
    {
        timeline.On("neighbours arrive", (step, _) => new Neighbours(step).Arrive());
        timeline.On("kingdoms open", (step, _) => OpenKingdoms(step));
        timeline.On("neighbours wake", (step, _) => WakeAll(step));
    }

    void Arrive()
    {
        int[][] places = [.. Places.ForNeighbours];
        chance.Shuffle(places);
        Settle(Kingdom.Home, places, Folk.Guilds[..^GuildsAbroad], firstNumber: 0);
        Settle(Kingdom.Abroad, places[..Abroad], Folk.Guilds[^GuildsAbroad..], firstNumber: places.Length);
    }

    static void WakeAll(Step step)
    {
        foreach (var player in step.World.Players.All.Where(player => player.LivesHere)) Days.Begin(step, player);
    }

    static void OpenKingdoms(Step step)
    {
        // In worlds from before there was a land, castles stood anywhere, and nobody had a character.
        foreach (var player in step.World.Players.All.Where(player =>
            step.World.Fields.LookAt(player.Kingdom, player.Castle) is null).ToArray())
        {
            var free = Places.All.Where(site => step.World.Fields.LookAt(player.Kingdom, site) is null);
            Castles.Settle(step, step.FindPlayer(player.Id)!, player.Kingdom,
                free.MinBy(site => Places.Distance(site, player.Castle))!);
            if (player is { LivesHere: true, Character: "" }) player.Character = Character.Draw(step.Chance);
        }
        Wilderness.Open(step, Kingdom.Home);
        Wilderness.Open(step, Kingdom.Abroad);
    }

    void Settle(string kingdom, int[][] places, Company[] guilds, int firstNumber)
    {
        var founded = guilds.Select(guild => Found(guild, kingdom)).ToArray();
        for (var i = 0; i < places.Length; i++)
        {
            var player = Settle(firstNumber + i, kingdom, places[i]);
            // Each guild gets somebody; after that the first ones are the most popular.
            var guild = founded[i < founded.Length ? i : (int)(founded.Length * chance.NextDouble() * chance.NextDouble())];
            player.Guild = guild.Id;
        }
    }

    Player Settle(int number, string kingdom, int[] castle)
    {
        var race = HeroTables.Races[number % HeroTables.Races.Length];
        var player = NewPlayer.Join(step, $"n{number}", Folk.Name(race, number / HeroTables.Races.Length), race,
            kingdom, castle);
        // New players begin in the middle, so the strong live far out.
        var level = Math.Clamp((int)Places.FromMiddle(castle) / 8 + chance.Next(3), 1, 10);
        Career.Lead(player, level);
        var troops = player.Army.Troops.Home;
        foreach (var troop in troops.Keys) troops[troop] = troops[troop] * chance.Next(60, 141) / 100;
        var kind = $"hero_{race}_{chance.Next(1, 3)}";
        player.Heroes.Heroes = [
            new Hero { Id = "h1", Kind = kind, Level = 2 * level, Rank = 1 + level / 2,
                Grade = HeroTables.Grades[level / 3] }];
        player.Profile.Level = player.Profile.ClaimedLevel = level + chance.Next(3);
        player.Profile.Statistics[Statistics.DefeatedUnits] = level * level * chance.Next(20, 200);
        player.StarterRelocatorEnds = null;
        player.Character = Character.Draw(chance);
        return player;
    }

    public Guild Found(Company company, string kingdom)
    {
        // A light crest on a darker cloth shows from afar.
        var colors = Tables.Rows<GuildColorData>("colors").Select(row => row.guild_banner_color)
            .OrderByDescending(color => Convert.FromHexString(color).Sum(part => part)).ToArray();
        var shape = Any<GuildBannerData>("guild_banner").banner_shape;
        var crest = Any<GuildCrestData>("guild_crest").crest;
        var banner = new GuildBanner(colors[chance.Next(2)], colors[chance.Next(4, colors.Length)], shape, crest);
        var guild = new Guild
        {
            Id = "g" + company.Tag.ToLowerInvariant(), Name = company.Name, Tag = company.Tag, Kingdom = kingdom,
            Banner = banner, Message = company.Message,
        };
        step.World.Guilds.Add(guild.Id, guild);
        return guild;
    }

    T Any<T>(string table) => chance.GetItems(Tables.Rows<T>(table).ToArray(), 1)[0];
}
