namespace Ostrevalde.Game.Kingdom;

/// <summary>A place that somebody wants to find again.</summary>
public sealed class Bookmark
{
    public enum Type { Enemies, Favourite, Friends }

    public enum EventType { Loaded, Added, Deleted, Edited }

    public string id = "", name = "";
    public Type type = Type.Favourite;
    public KingdomMapPoint location = new(0, new());
}
