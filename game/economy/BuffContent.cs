namespace Ostrevalde.Game.Economy;

/// <summary>A lasting effect. A new one replaces the running one of its group.</summary>
public sealed class BuffContent
{
    public sealed class BuffEffect
    {
        public string id = "";
        public int value;
    }

    public string id = "", buffGroup = "";
    public BuffEffect[] effects = [];
}
