using Ostrevalde.Game.Troops;
using static Ostrevalde.Rules.Wire.BattleReport;

namespace Ostrevalde.Game.Tests.Troops;

public class ReportTests : GameTest
{
    static BattleParticipant Side(params UnitStatus[][] armies) =>
        new() { army = [.. armies.Select(units => new Rules.Wire.BattleReport.Army { owner = "a", units = units })] };

    [Theory]
    [InlineData("orc", "hero_human_1", "orc")]
    [InlineData(null, "hero_elf_1", "elf")]
    [InlineData("", null, null)]
    public void A_people_is_what_the_server_names_or_that_of_the_hero(string? named, string? avatar, string? race) =>
        Assert.Equal(race, UnitPictures.RaceOf(named, avatar));

    [Fact]
    public void Armies_of_a_side_are_counted_together()
    {
        var report = new BattleReport
        {
            attacker = Side([new UnitStatus("u_inf_1", "troop", 5, 3, 2)], [new UnitStatus("u_inf_1", "troop", 10)]),
            defender = Side([new UnitStatus("t_ainf_1", "trap", 0, 1, 1)]),
        };
        Assert.Equal([new("u_inf_1", 20, 5, null, null), new("t_ainf_1", null, null, 2, 2)],
            BattleReportWindow.GetSummarizedUnits(report));
        Assert.Empty(BattleReportWindow.GetSummarizedUnits(new() { attacker = new() }));
    }
}
