namespace Ostrevalde.Game.HeroBattle;

/// <summary>A rule of the battle: it sees a value as it passes and may change it.</summary>
/// <param name="Priority">Lower ones come first.</param>
public sealed record Decorator<T>(string Id, int Priority, Func<T, T> Decorate);

/// <summary>The rules that one value, or one step of the fight, passes.</summary>
public sealed class Decorators<T>
{
    readonly List<Decorator<T>> rules = [];

    public void Add(Decorator<T> rule)
    {
        var place = rules.FindIndex(other => other.Id == rule.Id || rule.Priority < other.Priority);
        if (place >= 0 && rules[place].Id == rule.Id)
            throw new InvalidOperationException($"Decorators {rule.Id} cannot be stacked");
        rules.Insert(place < 0 ? rules.Count : place, rule);
    }

    public void Remove(string id) => rules.RemoveAll(rule => rule.Id == id);

    public T Apply(T value)
    {
        foreach (var rule in rules) value = rule.Decorate(value);
        return value;
    }
}

/// <summary>A figure that rules change while it is read. What is stored stays.</summary>
public sealed class DecoratedValue(double value = 0)
{
    double stored = value;

    public Decorators<double> Rules { get; } = new();

    public double Value
    {
        get => Rules.Apply(stored);
        set => stored = value;
    }
}

static class Rounding
{
    extension(double value)
    {
        /// <summary>Exact halves go to the even neighbour. Every machine must come to the same digit.</summary>
        public double Rounded(int decimals)
        {
            if (Math.Abs(value) >= 1e16) return value;
            var scale = decimals switch { 0 => 1.0, 2 => 1e2, 3 => 1e3, 5 => 1e5, _ => Math.Pow(10, decimals) };
            return Math.Round(value * scale, MidpointRounding.ToEven) / scale;
        }
    }
}
