namespace Ostrevalde.Rules.Tests;

static class Effects
{
    /// <summary>Bonuses from lists such as "army_atk=10 inf_atk=5".</summary>
    public static Bonuses Read(string research, string buildings = "", string leader = "") =>
        new(id => Value(research, id), id => Value(leader, id)) { Buildings = id => Value(buildings, id) };

    static float Value(string list, string id) =>
        list.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(entry => entry.Split('='))
            .Where(entry => entry[0] == id).Sum(entry => float.Parse(entry[1]));
}
