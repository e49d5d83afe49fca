namespace Ostrevalde.Game.Core;

/// <summary>A domain's own part of a list that the whole game shares, so that nobody meets in one file.</summary>
public interface IRegistryFile
{
    void Add();
}

static class RegistryFiles
{
    public static void AddAll<T>() where T : IRegistryFile
    {
        foreach (var type in typeof(T).Assembly.GetTypes())
            if (type.IsClass && type.IsAssignableTo(typeof(T))) ((T)Activator.CreateInstance(type)!).Add();
    }
}
