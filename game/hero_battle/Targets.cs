/*
 * Finds a skill's main target and then everyone it hits. Of narrows the actors to those the skill
 * may touch, Closest or Weakest picks one of them for Skill.GetMainTarget, and Find spreads the
 * skill's area from there. Nothing is stored between calls, but the order of the actor list
 * settles ties.
 */
using static Ostrevalde.Game.Heroes.HeroContent;

namespace Ostrevalde.Game.HeroBattle;

/// <summary>Whom a skill aims at and whom it hits. Of equal ones the later is chosen.</summary>
static class Targets
{
    /// <summary>
    /// Allies include the caster himself.
    /// </summary>
    public static IEnumerable<Actor> Of(Skill skill, List<Actor> actors) => skill.targetsWho switch
    {
        TargetWho.Enemies => actors.Where(actor => actor.side != skill.actor.side),
        TargetWho.Allies => actors.Where(actor => actor.side == skill.actor.side),
        TargetWho.Self => [skill.actor],
        _ => throw new ArgumentOutOfRangeException(nameof(skill), skill.targetsWho, null),
    };

    /// <summary>
    /// MinBy keeps the first of equals, hence the Reverse. With no candidates the result is null.
    /// </summary>
    public static Actor? Closest(Actor from, IEnumerable<Actor> candidates) =>
        candidates.Reverse().MinBy(from.DistanceSquared);

    /// <summary>
    /// Compares shares, not points: 50 of 200 is weaker than 40 of 100. Shares equal to three
    /// decimals are a tie.
    /// </summary>
    public static Actor? Weakest(IEnumerable<Actor> candidates) =>
        candidates.Reverse().MinBy(actor => (actor.health.Value / actor.maxHealth.Value).Rounded(3));

    /// <summary>
    /// A circle lies around the main target, while cone and rectangle start at the caster.
    /// </summary>
    public static List<Actor> Find(Skill skill, Actor mainTarget, List<Actor> actors)
    {
        var caster = skill.actor;
        var possible = Of(skill, actors);
        var area = skill.aoe;
        return area.style switch
        {
            AreaStyle.Single => [mainTarget],
            AreaStyle.All => [.. possible],
            AreaStyle.Circle => [.. possible.Where(actor => actor.DistanceSquared(mainTarget) <= area.first * area.first)],
            AreaStyle.Cone => InCone(caster, mainTarget, possible, area.first, area.second),
            AreaStyle.Rect => InRect(caster, mainTarget, possible, area.first, area.second),
            _ => throw new ArgumentOutOfRangeException(nameof(skill), area.style, null),
        };
    }

    // Who stands on the same side of both edges as the main target is between them.
    static List<Actor> InCone(Actor origin, Actor mainTarget, IEnumerable<Actor> possible, double range, double angle)
    {
        var direction = Direction(origin, mainTarget);
        var lower = Math.Tan(direction - angle / 2).Rounded(5);
        var upper = Math.Tan(direction + angle / 2).Rounded(5);
        var wanted = Sides(mainTarget);
        // With the caster at (0, 0), the target at (100, 0) and a right angle, the slopes are -1
        // and 1 and the wanted sides (1, -1). An actor at (50, 20) matches; (20, 50) gives (1, 1)
        // and is out.
        return [.. possible.Where(actor => origin.DistanceSquared(actor) <= range * range && Sides(actor) == wanted)];

        (int, int) Sides(Actor actor) => (Side(actor, lower), Side(actor, upper));
        // Zero means on the edge, which does not match a main target inside the cone.
        int Side(Actor actor, double slope) =>
            Math.Sign((actor.positionY - origin.positionY - (actor.positionX - origin.positionX) * slope).Rounded(2));
    }

    static List<Actor> InRect(Actor origin, Actor mainTarget, IEnumerable<Actor> possible, double length, double width)
    {
        var direction = Direction(origin, mainTarget);
        // Turns the field so that the main target lies straight ahead.
        double sin = Math.Sin(-direction).Rounded(5), cos = Math.Cos(direction).Rounded(5);
        return [.. possible.Where(IsInside)];

        bool IsInside(Actor actor)
        {
            double dx = actor.positionX - origin.positionX, dy = actor.positionY - origin.positionY;
            var along = (dx * cos - dy * sin).Rounded(2);
            var across = (sin * dx + cos * dy).Rounded(2);
            // The bounds are strict, so the caster, at along 0, never hits himself.
            return along > 0 && along < length && Math.Abs(across) < width / 2;
        }
    }

    /// <summary>
    /// In radians; two actors on the same spot give 0.
    /// </summary>
    static double Direction(Actor from, Actor to) =>
        Math.Atan2(to.positionY - from.positionY, to.positionX - from.positionX);
}
