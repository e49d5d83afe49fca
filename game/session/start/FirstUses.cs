using System.Runtime.CompilerServices;
using Ostrevalde.Game.Kingdom;
using Ostrevalde.Game.Town.Home;

namespace Ostrevalde.Game.Session;

/// <summary>
/// What takes long only the first time, done on another core while the server is asked for the player's castle.
/// </summary>
public static class FirstUses
{
    public static void Prepare() => Task.Run(() =>
    {
        typeof(Domains).Assembly.GetTypes();
        typeof(FirstUses).Assembly.GetTypes();
        Pictures.Find("");
        foreach (var type in (ReadOnlySpan<System.Type>)[typeof(ExpeditionHelper), typeof(Countryside), typeof(TownScenery)])
            RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        Fonts.Prepare();
    });
}
