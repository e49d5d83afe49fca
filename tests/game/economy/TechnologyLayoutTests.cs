using Ostrevalde.Game.Content;
using Ostrevalde.Game.Economy;
using Ostrevalde.Server.Content;

namespace Ostrevalde.Game.Tests.Economy;

public class TechnologyLayoutTests : GameTest
{
    static TechnologyContent Technology(string id, params string[] needs) => new()
    {
        id = id, category = "magic", level = 1,
        techRequirements = [.. needs.Select(needed => new TechnologyContent.TechRequirement(needed, 1))]
    };

    [Fact]
    public void Every_technology_has_its_place_to_the_right_of_what_it_needs()
    {
        foreach (var category in ResearchTables.Levels.Where(level => level.Level == 1).GroupBy(level => level.Category))
        {
            var nodes = TechnologyLayout.Drawn(category.Key)!.nodes.ToDictionary(node => node.id);
            Assert.Equal(category.Select(technology => technology.Id).Order(), nodes.Keys.Order());
            Assert.Equal(nodes.Count, nodes.Values.Select(node => (node.x, node.y)).Distinct().Count());
            foreach (var technology in category)
                Assert.All(technology.Requirements.Keys,
                    needed => Assert.True(nodes[needed].x < nodes[technology.Id].x
                        || nodes[needed].y < nodes[technology.Id].y, technology.Id));
        }
    }

    [Fact]
    public void A_tree_that_nobody_has_drawn_lays_itself_out()
    {
        var nodes = new AutomaticLayout([Technology("a"), Technology("b", "a"), Technology("c", "a"),
            Technology("d", "b", "a"), Technology("e", "f"), Technology("f", "e")])
            .Create("magic").nodes.ToDictionary(node => node.id);
        Assert.Equal([0, 1, 1, 2], new[] { "a", "b", "c", "d" }.Select(id => nodes[id].x));
        Assert.NotEqual(nodes["b"].y, nodes["c"].y);
        Assert.All(nodes.Values, node => Assert.True(node.y >= 0 && node.y * 2 % 1 == 0));
    }

    [Fact]
    public void It_does_so_once_for_each_table()
    {
        var content = ContentHandler.Instance.researchContent;
        content.technologies = [Technology("a"), Technology("b", "a")];
        var layout = TechnologyUtility.GetLayout("magic");
        Assert.Same(layout, TechnologyUtility.GetLayout("magic"));
        content.technologies = [Technology("a"), Technology("c", "a")];
        Assert.Equal(["a", "c"], TechnologyUtility.GetLayout("magic").nodes.Select(node => node.id));
    }
}
