using Ostrevalde.Game.Devtools;

namespace Ostrevalde.Game.Heroes;

/// <summary>Makes a hero, or all of them, what a test needs.</summary>
partial class HeroesDebugSubWindow
{
    const string All = "all";

    string? heroIdToEdit;
    bool isResetting;
    string grade = "", level = "", exp = "", rank = "";

    void Edit(string id)
    {
        heroIdToEdit = id;
        isResetting = false;
        TakeCurrent();
    }

    void TakeCurrent()
    {
        var hero = Heroes.GetHero(heroIdToEdit) ?? new();
        grade = hero.grade;
        level = $"{hero.level}";
        exp = $"{hero.exp}";
        rank = $"{hero.rank}";
    }

    void DrawEditor(IGui gui, string id)
    {
        using (gui.Row())
        {
            gui.Box($"Editing hero: {id}");
            if (gui.Button("Cancel")) heroIdToEdit = null;
        }
        var hero = Heroes.GetHero(id) ?? new();
        grade = DrawValue(gui, "Grade", grade, IsGrade(id), hero.grade);
        level = DrawValue(gui, "Lvl", level, Read(level) is not null, $"{hero.level}");
        exp = DrawValue(gui, "Exp", exp, Read(exp) is not null, $"{hero.exp}");
        rank = DrawValue(gui, "Rank", rank, Read(rank) is not null, $"{hero.rank}");
        using var row = gui.Row();
        if (gui.Button("Set curr vals")) TakeCurrent();
        if (gui.Button("Apply")) Apply(id);
        gui.Space();
        var lost = $"Everything that {(id == All ? "all heroes have" : "this hero has")} become is lost.";
        if (gui.Confirmed(ref isResetting, "Reset hero", lost)) Reset(id);
    }

    static string DrawValue(IGui gui, string name, string value, bool isValid, string current)
    {
        using var row = gui.Row();
        var tone = isValid ? Tone.Plain : Tone.Faint;
        gui.Box(name, tone, width: 200);
        value = gui.Field(value, tone);
        if (value == "") return gui.Button("Current") ? current : value;
        return gui.Button("Clear") ? "" : value;
    }

    bool IsGrade(string id) => Heroes.GetHeroesContent()
        .Where(kind => id == All || kind.id == id)
        .Any(kind => kind.gradeCosts.Any(cost => cost.grade == grade));

    static int? Read(string text) => int.TryParse(text, out var number) ? number : null;

    /// <summary>What is empty or no number stays as it is.</summary>
    void Apply(string id)
    {
        var wantedGrade = grade == "" ? null : grade;
        if (id == All) Heroes.DebugEditAllHeroes(Read(exp), wantedGrade, Read(level), Read(rank));
        else Heroes.DebugEditHero(id, Read(exp), wantedGrade, Read(level), Read(rank));
    }

    static void Reset(string id)
    {
        if (id == All) Heroes.DebugResetAllHeroes();
        else Heroes.DebugResetHero(id);
    }
}
