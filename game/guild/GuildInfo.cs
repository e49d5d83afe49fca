namespace Ostrevalde.Game.Guild;

/// <summary>A guild and its members.</summary>
public sealed record GuildInfo
{
    public string id = "", name = "", tag = "";
    public Member[] members = [];
    public Banner banner = new();

    public sealed record Member
    {
        public string id = "", name = "", avatar = "";
        public long might;
        public KingdomMapPoint? location;

        /// <summary>How many troops of others are with him, and for how many his embassy has room.</summary>
        public int reinforceTaken, reinforceCapacity, embassyLevel;
    }

    /// <summary>Colours by their hex text, shape and crest by their ids.</summary>
    public sealed class Banner
    {
        public string primaryColor = "", secondaryColor = "", shape = "", crest = "";

        public Banner Clone() => (Banner)MemberwiseClone();
    }
}
