using Ostrevalde.Server.Content;
using Ostrevalde.Server.Heroes;
using static Ostrevalde.Rules.Wire.CampaignResponses;

namespace Ostrevalde.Server.Campaign;

/// <summary>Heroes fight a stage, and everybody gets what is due.</summary>
static class Encounter
{
    const int SecondsForAllWaves = 180;

    /// <param name="ordered">Stars that a developer wants to see.</param>
    public static StageAttempt Fight(Step step, Player player, Stage stage, Hero[] team, int? ordered = null)
    {
        var outcome = StageBattle.Fight([.. team.Select(hero => hero.Might)], stage.Waves.Select(wave => wave.Levels));
        var stars = ordered ?? outcome.Stars;
        var loot = stars > 0 ? Win(step, player, stage, stars) : [];
        if (stars > 0) player.TeachHeroes(step, team.Select(hero => hero.Id), CampaignTables.HeroExperience(stage.Row));
        return new(stars, loot, stars > 0 ? stage.Prize.exp_player : 0,
            [.. team.Select(hero =>
                new HeroExpInfo(hero.Id, hero.Kind, hero.Experience, hero.Rank, hero.Level, hero.Grade))],
            [.. team.Zip(outcome.Heroes, (hero, deeds) =>
                new SummaryHeroInfo(hero.Id, dmg: MathF.Round(deeds.Dealt), taken: MathF.Round(deeds.Taken)))],
            Tell(stage, team, outcome.Waves));
    }

    // A lost stage costs nothing but pride.
    static ItemStackResponse[] Win(Step step, Player player, Stage stage, int stars)
    {
        var isFirst = player.Campaign.Of(stage).stars == 0;
        ItemStackResponse[] loot = [.. Spoils.Of(stage, isFirst, step.Luck)];
        player.Profile.SpendStamina(stage.Row.stamina_cost);
        player.Campaign.Win(stage, stars);
        player.GainLoot(loot);
        player.GainExperience(step, stage.Prize.exp_player);
        return loot;
    }

    static WaveInfo[] Tell(Stage stage, Hero[] team, StageBattle.Wave[] waves)
    {
        var left = (float)SecondsForAllWaves;
        return [.. waves.Select((wave, number) => new WaveInfo(
            [.. team.Zip(wave.Heroes, (hero, health) => new WaveUnitInfo(hero.Id, health)),
                .. Enemies(stage.Waves[number].Enemies, wave.Enemies)],
            duration: 100 * wave.Seconds, timeLeft: 100 * (left -= wave.Seconds)))];
    }

    /// <summary>Enemies fall one after the other.</summary>
    static IEnumerable<WaveUnitInfo> Enemies(string[] ids, float left) =>
        ids.Select((id, place) => new WaveUnitInfo(id, Math.Clamp(ids.Length * left - (ids.Length - 1 - place), 0, 1)));
}
