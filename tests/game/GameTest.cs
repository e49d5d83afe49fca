using System.Reflection;
using System.Runtime.CompilerServices;

namespace Ostrevalde.Game.Tests;

/// <summary>A fresh world for each test, with no manager made and nobody following an event. A fault in the log fails the test.</summary>
public abstract class GameTest : IDisposable
{
    readonly List<LogLine> faults = [];

    protected GameTest()
    {
        ClientState.Reset();
        World = new(new Host { Network = Server });
        Log.Written += Collect;
    }

    protected World World { get; }
    protected ScriptedServer Server { get; } = new();

    public virtual void Dispose()
    {
        Log.Written -= Collect;
        GC.SuppressFinalize(this);
        Assert.True(faults.Count == 0, string.Join("\n\n", faults.Select(fault => $"{fault.Text}\n{fault.Stack}")));
    }

    /// <summary>Steps at sixty frames a second until a fact holds.</summary>
    protected void StepUntil(string what, Func<bool> holds, double within = 10)
    {
        for (var end = World.Real.Now + within; !holds(); World.Step(1 / 60d))
            if (World.Real.Now > end) Assert.Fail($"Not within {within} s: {what}");
    }

    /// <summary>Starts the client's connection to the scripted server.</summary>
    protected void Connect()
    {
        ServerManager.Init();
        VersionManager.Instance.serverVersion = VersionManager.Instance.contentVersion = "1";
    }

    /// <summary>Logs a player in; whatever managers ask for on that occasion must have been taught.</summary>
    protected void LogIn(UserOwn? player = null)
    {
        Connect();
        Server.Answer(ServerMethods.User.Login, 200, new { token = "token", expires = 0 });
        Server.Answer(ServerMethods.User.Get, 200, player ?? new() { _id = "me", name = "Ann" });
        UserManager.Instance.Login("ann", "secret");
        StepUntil("the own record is here", () => UserManager.Instance.GetCachedUserInfo() is not null);
    }

    /// <summary>For tests of what goes wrong: the log must hold a fault with these words, which then no longer counts.</summary>
    protected void ExpectFault(string words) => Assert.True(faults.RemoveAll(fault => fault.Text.Contains(words, StringComparison.Ordinal)) > 0, $"No fault in the log with \"{words}\".");

    void Collect(LogLine line)
    {
        if (line.Level >= LogLevel.Error) faults.Add(line);
    }
}

/// <summary>Puts every static field of the client back to what it was when the program began: managers, events, remembered choices.</summary>
static class ClientState
{
    static readonly (FieldInfo Field, object? Value)[] beginning = [.. Types().SelectMany(Fields).Select(field => (field, field.GetValue(null)))];

    public static void Reset()
    {
        foreach (var (field, value) in beginning) field.SetValue(null, Renew(value));
    }

    // Collections that a field may exchange hold state; those that are readonly are registries, and stay.
    static object? Renew(object? value) =>
        value is System.Collections.IEnumerable and not string && value.GetType().GetConstructor([]) is { } create ? create.Invoke(null) : value;

    static IEnumerable<System.Type> Types()
    {
        var all = typeof(GameConstants).Assembly.GetTypes();
        return all.Where(type => !type.IsGenericTypeDefinition).Concat(all.SelectMany(GenericBases)).Distinct();
    }

    // The static fields of a generic base, as that of the managers, exist once for each class made from it.
    static IEnumerable<System.Type> GenericBases(System.Type type)
    {
        for (var above = type.BaseType; above is not null; above = above.BaseType)
            if (above.IsConstructedGenericType && !above.ContainsGenericParameters && above.Assembly == type.Assembly) yield return above;
    }

    static IEnumerable<FieldInfo> Fields(System.Type type)
    {
        if (type.ContainsGenericParameters) return [];
        var fields = type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly);
        var changing = fields.Where(field => !field.IsInitOnly && !field.IsLiteral).ToArray();
        if (changing.Length > 0) RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        return changing;
    }
}
