using System.Diagnostics.CodeAnalysis;
using Google.Protobuf;

namespace Ostrevalde.Client;

/// <summary>Reads the map's compact messages.</summary>
public static class ProtobufUtils
{
    static class Parser<T> where T : IMessage<T>, new()
    {
        public static readonly MessageParser<T> Instance = new(() => new T());
    }

    public static MessageParser<T> GetParser<T>() where T : IMessage<T>, new() => Parser<T>.Instance;

    public static bool TryParse<T>(byte[]? data, [NotNullWhen(true)] out T? output) where T : class, IMessage<T>, new()
    {
        try { output = GetParser<T>().ParseFrom(data); }
        catch (Exception) { output = null; }
        return output is not null;
    }

    /// <summary>Fills an empty message.</summary>
    public static bool TryMerge(byte[]? data, IMessage message)
    {
        try { message.MergeFrom(data); }
        catch (Exception) { return false; }
        return true;
    }

    public static string GetJson(IMessage message) => JsonFormatter.Default.Format(message);
}
