namespace Ostrevalde.Server.Marches;

/// <summary>Attacks of one player on the same monster.</summary>
sealed record HuntRow(string Kingdom, int[] Place, int Attacks, DateTime Until)
{
    public UserOwn.FieldBuff ToWire() => new(new(Place, Kingdom), [new("monster_attack_in_row", Attacks, Until)]);
}
