namespace Ostrevalde.Server.Account;

/// <summary>Who is called what. Names that differ only in letter case count as one.</summary>
sealed class NameBook(Store store)
{
    // The client sets lines of this sender apart, as news from the game itself.
    const string Reserved = "SYSTEM";

    public string? PlayerOf(string name) =>
        store.Read("SELECT player FROM name WHERE folded = $1", row => row.GetString(0), Fold(name)).FirstOrDefault();

    /// <summary>Why this player may not be called so, in the words the client knows; null when it is fine.</summary>
    public string? Fault(string name, string player) =>
        Names.PlayerFault(name) ?? (IsFree(name, player) ? null : ServerError.NameTaken);

    public void Take(string name, string player)
    {
        if (Fault(name, player) is { } fault)
            throw new Refusal(fault == ServerError.NameTaken ? fault : ServerError.InvalidRequest, fault);
        store.Write("INSERT OR REPLACE INTO name VALUES ($1, $2)", Fold(name), player);
    }

    public void Release(string name) => store.Write("DELETE FROM name WHERE folded = $1", Fold(name));

    bool IsFree(string name, string player) => Fold(name) != Reserved && (PlayerOf(name) ?? player) == player;

    static string Fold(string name) => name.ToUpperInvariant();
}
