namespace Ostrevalde.Server.Marches;

/// <summary>Attacks of one player on the same monster.</summary>
sealed record HuntRow(string Kingdom, int[] Place, int Attacks, DateTime Until)
{
    public object[] ToWire() =>
        [new { field = new { kingdom = Kingdom, xy = Place }, buffs = new[] { new { buffId = "monster_attack_in_row", value = Attacks, finishTimestamp = Until } } }];
}
