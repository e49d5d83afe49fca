namespace Ostrevalde.Server.Marches;

/// <summary>Attacks of one player on the same monster.</summary>
sealed record HuntRow(string Kingdom, int[] Place, int Attacks, DateTime Until)
{
    public UserOwn.FieldBuff ToWire() => new(new(Place, Kingdom), [new(BuffId.HuntStreak, Attacks, Until)]);
}
