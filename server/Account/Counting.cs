using Ostrevalde.Server.Quests;

namespace Ostrevalde.Server.Account;

static class Counting
{
    /// <summary>Counts something the player is known for. His profile shows it, and quests wait for it.</summary>
    /// <param name="statistic">One of <see cref="Statistics"/>.</param>
    public static void Count(this Player player, Step step, string statistic, long amount = 1)
    {
        player.Profile.Statistics[statistic] = player.Profile.Statistics.GetValueOrDefault(statistic) + amount;
        step.PushTo(player.Id, Topics.StatisticChange, new(statistic, amount));
        player.CountForQuests(step, statistic, amount);
    }
}
