using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Items;

static class Boosts
{
    static readonly ILookup<string, BuffEffectData> effects = Tables.Rows<BuffEffectData>("buffs_numeric_effects")
        .ToLookup(row => row.effect_id);
    static readonly ILookup<string, string> effectsOfBuff = Tables.Rows<BuffOverallData>("buffs_overall")
        .SelectMany(row => row.buff_effects, (row, effect) => (row.buff_id, effect))
        .ToLookup(row => row.buff_id, row => row.effect);

    /// <summary>What drums, lanterns and horns add to something for a while, in percent.</summary>
    public static int Boost(this Player player, string effect, DateTime now) =>
        player.Buffs.Where(buff => buff.finishTimestamp > now)
        .SelectMany(buff => effectsOfBuff[buff.buffId]).SelectMany(id => effects[id])
        .Where(row => row.buff_base_effect == effect).Sum(row => row.numeric_value);
}
