namespace Ostrevalde.Server.Units;

/// <summary>Adds and takes many kinds of units at once. Kinds without any leave the list.</summary>
static class Counts
{
    extension(IEnumerable<KeyValuePair<string, int>> counts)
    {
        public int Total => counts.Sum(units => units.Value);
    }

    extension(Dictionary<string, int> counts)
    {
        public void Add(IEnumerable<KeyValuePair<string, int>> units)
        {
            foreach (var (id, count) in units) counts.Set(id, counts.GetValueOrDefault(id) + count);
        }

        /// <summary>Refuses to take more than there are.</summary>
        public void Take(IEnumerable<KeyValuePair<string, int>> units)
        {
            foreach (var (id, count) in units)
            {
                Refuse.If(count < 0 || counts.GetValueOrDefault(id) < count, $"not enough {id}");
                counts.Set(id, counts[id] - count);
            }
        }

        void Set(string id, int count)
        {
            if (count > 0) counts[id] = count;
            else counts.Remove(id);
        }
    }
}
