using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;
using Ostrevalde.Server.Items;
using Ostrevalde.Server.Shop;

namespace Ostrevalde.Server.Heroes;

static class HeroRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Heroes.Get, All);
        routes.On(ServerMethods.Heroes.SetStation, Station);
        routes.On(ServerMethods.Heroes.Upgrade, Upgrade);
        routes.On(ServerMethods.Heroes.ShortenUpgrade, ShortenUpgrade);
        routes.On(ServerMethods.Heroes.UseExpItem, Teach);
        routes.On(ServerMethods.Heroes.Uprank, Uprank);
        routes.On(ServerMethods.Heroes.ShortenUprank, ShortenUprank);
        routes.On(ServerMethods.Heroes.SetGear, Equip);
        routes.On(ServerMethods.Heroes.DebugEditHero, Edit);
        routes.On(ServerMethods.Heroes.DebugEditAllHeroes, EditAll);
        routes.On(ServerMethods.Heroes.DebugResetHero, Reset);
        routes.On(ServerMethods.Heroes.DebugResetAllHeroes, ResetAll);
    }

    static HeroResponse[] All(Call call) => [.. call.Player.Heroes.Heroes.Select(hero => Tell(call, hero))];

    static HeroResponse Tell(Call call, Hero hero) => hero.ToWire(leads: hero.Id == call.Player.Heroes.Leader);

    static void Station(Call call, StationRequest body)
    {
        var player = call.Player;
        if (body.leaderId is { } leader) player.Heroes.Lead(leader);
        if (body.heroIds is { } guards)
            player.Heroes.Station(guards,
                places: Numbers.HalfEven(player.Bonuses.Buildings(BuildingStat.StationSlots)));
    }

    /// <summary>The first step of a kind that isn't here yet is to call the hero.</summary>
    static HeroResponse Upgrade(Call call, HeroKindRequest body)
    {
        var player = call.Player;
        Refuse.If(!Hero.Exists(body.hero_id), "hero");
        var hero = player.Heroes.FindKind(body.hero_id) ?? player.Heroes.Await(body.hero_id);
        Refuse.If(hero.GradeFinish is not null, "slot busy");
        var next = Refuse.IfNull(hero.NextGrade, "highest grade");
        player.Pay(next.item_id, next.amount);
        HeroEvents.SetGradeFinish(call, player, hero, call.Now.AddSeconds(next.time));
        return Tell(call, hero);
    }

    static HeroResponse ShortenUpgrade(Call call, HeroSpeedUpRequest body)
    {
        var hero = Refuse.IfNull(call.Player.Heroes.FindKind(body.hero_id), "hero");
        var finish = hero.GradeFinish ?? throw new Refusal(ServerError.InvalidRequest, "no operation");
        HeroEvents.SetGradeFinish(call, call.Player, hero,
            finish - SpeedUps.Pay(call, body, finish, item => item.speedup_hero_grade));
        return Tell(call, hero);
    }

    static HeroResponse Teach(Call call, HeroExpItemRequest body)
    {
        var player = call.Player;
        var hero = player.Heroes.Named(body.id);
        Refuse.IfNoAmount(body.amount);
        Refuse.If(!ItemTables.Gifts.TryGetValue(body.item_id, out var tale) || tale.Id != ItemTables.HeroExperience, "item");
        var before = (hero.Level, hero.Experience);
        player.Pay(body.item_id, body.amount);
        hero.Learn(tale.Amount * (float)body.amount, player.Profile.Level);
        Refuse.If(before == (hero.Level, hero.Experience), "nothing to learn");
        return Tell(call, hero);
    }

    static HeroResponse Uprank(Call call, UprankRequest body)
    {
        var player = call.Player;
        var hero = player.Heroes.Named(body.id);
        Refuse.If(hero.RankFinish is not null, "slot busy");
        Refuse.If(hero.Gear.Contains(false), "gear");
        var next = Refuse.IfNull(hero.NextRank, "highest rank");
        if (body.withHard)
        {
            player.Pay(GameConstants.HardCurrencyId, Prices.Premium.Of([], next.rank_time));
            hero.ReachRank();
        }
        else HeroEvents.SetRankFinish(call, player, hero, call.Now.AddSeconds(next.rank_time));
        return Tell(call, hero);
    }

    static HeroResponse ShortenUprank(Call call, HeroSpeedUpRequest body)
    {
        var hero = call.Player.Heroes.Named(body.id);
        var finish = hero.RankFinish ?? throw new Refusal(ServerError.InvalidRequest, "no operation");
        HeroEvents.SetRankFinish(call, call.Player, hero,
            finish - SpeedUps.Pay(call, body, finish, item => item.speedup_hero_rank));
        return Tell(call, hero);
    }

    static void Equip(Call call, GearRequest body)
    {
        var hero = call.Player.Heroes.Named(body.id);
        Refuse.If(body.slotIndex is < 0 or >= Rules.Heroes.GearSlots || hero.GearId(body.slotIndex) != body.gearId, "slot");
        Refuse.If(hero.Gear[body.slotIndex], "already worn");
        call.Player.Pay(body.gearId, 1);
        hero.Gear[body.slotIndex] = true;
    }

    static void Edit(Call call, HeroEditRequest body) => call.Player.Heroes.Named(body._id).Edit(body);

    static void EditAll(Call call, HeroEditRequest body) => call.Player.Heroes.Heroes.ForEach(hero => hero.Edit(body));

    static void Reset(Call call, HeroRequest body) => call.Player.Heroes.Named(body.id).Edit(Hero.Beginner);

    static void ResetAll(Call call) => call.Player.Heroes.Heroes.ForEach(hero => hero.Edit(Hero.Beginner));
}
