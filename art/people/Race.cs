namespace Ostrevalde.Art;

public enum Race { Human, Elf, Orc, Dwarf, Undead }

public static class RaceIds
{
    extension(Race race)
    {
        /// <summary>What the race is called in ids, such as those of its heroes, buildings and pictures.</summary>
        public string Id => race.ToString().ToLowerInvariant();
    }
}
