namespace Ostrevalde.Game.Town;

/// <summary>Work that the player can also give up.</summary>
public interface IWork : IShortenable
{
    void Cancel();
}
