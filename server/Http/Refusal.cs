using System.Diagnostics.CodeAnalysis;

namespace Ostrevalde.Server.Http;

/// <summary>Ends a step without a trace: nothing it changed is kept, and the
/// client is told the name and the reason.</summary>
sealed class Refusal(string name, string why, int status = 400) : Exception(why)
{
    public string Name => name;
    public int Status => status;
}

static class Refuse
{
    public static void If([DoesNotReturnIf(true)] bool condition, string why, string name = ServerError.InvalidRequest)
    {
        if (condition) throw new Refusal(name, why);
    }

    /// <summary>Every amount that a client names passes here: a negative one would give instead of take.</summary>
    public static void IfNoAmount(long amount) => If(amount is < 1 or > 1_000_000_000, "amount");

    public static T IfNull<T>([NotNull] T? value, string why, string name = ServerError.InvalidRequest) where T : class =>
        value ?? throw new Refusal(name, why);
}
