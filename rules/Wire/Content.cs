namespace Ostrevalde.Rules.Wire;

/// <summary>Content travels past the queue of all other calls, so nobody reports a fault by these codes.</summary>
public static class ContentMethods
{
    public static readonly ServerMethods.Method
        Versions = new(0, "GET", "/content/meta") { access = Access.Open },
        Table = new(0, "GET", "/content/single/{0}/{1}") { access = Access.Open };
}
