namespace Ostrevalde.Server.Living;

/// <summary>The names of those who have always lived in the valley, and of their guilds.</summary>
static class Folk
{
    static readonly Dictionary<string, (string[] First, string[] Last)> names = new()
    {
        ["human"] = Read("Edric Osk Tamsin Orla Wilmot Hesper Corin Della Jory Maud Perrin Sorrel",
            "Tollgate Plumtree Ferryman Goodbread Oldroad Halfpenny"),
        ["elf"] = Read("Ilveth Sylwen Faelar Mirelle Aduin Yvanor Selith Eithne Caladh Liswen Oriel Thessa",
            "Fern Mist Lateleaf Willow Dewlight Moth"),
        ["orc"] = Read("Varrok Gruhma Urzog Brakka Mogru Dulga Horgh Zogra Ushka Borda Krumm Tegga",
            "Twopots Softstep Bigspoon Splitoak Goatfriend Earlybird"),
        ["dwarf"] = Read("Haldrum Dunna Brokk Tilda Ragna Odrun Fenna Ulfar Dorrin Magda Snorre Grimba",
            "Inkbeard Doorstop Copperpot Slowfuse Deepmug Ledger"),
        ["undead"] = Read("Wenna Morrow Ashild Cassian Lucan Tybalt Grisel Ossian Edda Mortimer Pallid Isa",
            "Stillhere Candle Dustcoat Nightcap Yesterday Softbone"),
    };

    public static readonly (string Name, string Tag)[] Guilds =
    [
        ("Old Toll Riders", "OTR"), ("Kettle and Key", "KEY"), ("The Orchard Watch", "ORC"),
        ("Friends of the Ferry", "FFF"), ("Nobody's Heirs", "NOH"),
        ("The Third Bridge", "BR3"), ("Honest Scales", "HON"), ("The Long Table", "LTB"), ("Moth and Lantern", "MOT"),
        ("Sallow Fen Rowers", "ROW"),
        ("Empty Throne Club", "ETS"), ("Sharp Sickles", "SIC"), ("Late Risers", "ZZZ"), ("Well-Meant Advice", "WMA"),
        ("Harrow Pass Post", "HPP"),
        ("Candle Wood Owls", "OWL"), ("The Unpaid Debt", "IOU"), ("Boar and Barrel", "BAB"),
        ("Greenmarch Gardens", "GGG"), ("The Quiet Half", "HSH"),
        ("Stone by Stone", "STO"), ("The Polite Siege", "PLS"), ("Border Pass Brewers", "BPB"),
        ("Ash Dock Hands", "ADH"), ("The Other Valley", "OTH"),
    ];

    /// <param name="index">Up to 24 of a people bear different names.</param>
    public static string Name(string race, int index)
    {
        var (first, last) = names[race];
        return $"{first[index % first.Length]} {last[(index + index / first.Length * last.Length / 2) % last.Length]}";
    }

    static (string[], string[]) Read(string first, string last) => (first.Split(' '), last.Split(' '));
}
