namespace Ostrevalde.Server.Heroes;

static class HeroEvents
{
    const string HeroRises = "hero rises";

    public static void Map(Timeline timeline) => timeline.On(HeroRises, Rise);

    public static void SetGradeFinish(Step step, Player player, Hero hero, DateTime finish)
    {
        hero.GradeFinish = finish;
        step.Schedule(finish, HeroRises, player.Id);
    }

    public static void SetRankFinish(Step step, Player player, Hero hero, DateTime finish)
    {
        hero.RankFinish = finish;
        step.Schedule(finish, HeroRises, player.Id);
    }

    static void Rise(Step step, string id)
    {
        foreach (var hero in step.FindPlayer(id)?.Heroes.Heroes ?? [])
        {
            if (hero.GradeFinish <= step.Now) hero.ReachGrade();
            if (hero.RankFinish <= step.Now) hero.ReachRank();
        }
    }
}
