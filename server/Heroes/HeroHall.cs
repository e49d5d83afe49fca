namespace Ostrevalde.Server.Heroes;

/// <summary>A player's heroes. One of them leads, and his skills serve the whole town.</summary>
sealed class HeroHall
{
    public List<Hero> Heroes = [];
    public string Leader = "";

    /// <summary>Those who guard the wall, in the order of their places.</summary>
    public string[] Stationed = [];

    /// <summary>Who meets an enemy at the wall: the leader and those beside him, as far as they are at home.</summary>
    public string[] Guards => [.. Stationed.Prepend(Leader).Where(id => Find(id) is { IsAway: false })];

    public Hero? LeadingHero => Find(Leader);

    public string Avatar => LeadingHero?.Kind ?? "";

    public long Might => (long)Heroes.Sum(hero => hero.Might);

    /// <summary>Percent that the leader adds to something; 0 when he knows nothing about it.</summary>
    public float LeaderPerk(string skill) => LeadingHero?.Perk(skill) ?? 0;

    public Hero? Find(string? id) => Heroes.Find(hero => hero.Id == id && !hero.IsAwaited);

    public Hero? FindKind(string? kind) => Heroes.Find(hero => hero.Kind == kind);

    public Hero Named(string? id) => Refuse.IfNull(Find(id), "hero");

    /// <summary>Heroes who go somewhere together, in their order. All of them must be at home.</summary>
    public Hero[] Team(IReadOnlyCollection<string> ids)
    {
        Refuse.If(ids.Count > GameConstants.MaxHeroesOnExpedition || ids.Distinct().Count() < ids.Count, "team");
        Hero[] team = [.. ids.Select(Named)];
        Refuse.If(team.Any(hero => hero.IsAway), "hero is away");
        return team;
    }

    /// <summary>Heroes leave with a march.</summary>
    public void SetOut(IReadOnlyCollection<string> ids)
    {
        foreach (var hero in Team(ids)) hero.IsAway = true;
    }

    public void ComeHome(IReadOnlyCollection<string> ids)
    {
        foreach (var hero in Heroes.Where(hero => ids.Contains(hero.Id))) hero.IsAway = false;
    }

    /// <summary>A leader on a march can't hand over his office, and nobody takes it from afar.</summary>
    public void Lead(string id)
    {
        Refuse.If(Named(id).IsAway || LeadingHero is { IsAway: true }, "hero is away");
        Leader = id;
        Stationed = [.. Stationed.Where(guard => guard != id)];
    }

    /// <param name="places">One of them belongs to the leader.</param>
    public void Station(string[] guards, int places)
    {
        Refuse.If(guards.Length + 1 > places || guards.Distinct().Count() < guards.Length || guards.Contains(Leader),
            "stations");
        Stationed = [.. guards.Select(guard => Named(guard).Id)];
    }

    /// <summary>Calls a hero who was never here.</summary>
    public Hero Await(string kind)
    {
        var hero = new Hero { Id = $"h{Heroes.Count + 1}", Kind = kind, IsAwaited = true };
        Heroes.Add(hero);
        return hero;
    }
}
