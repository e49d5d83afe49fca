namespace Ostrevalde.Server;

public static class Complaints
{
    /// <summary>Tells whoever runs the program. What he reads may lie on the very disk that is full.</summary>
    public static void Write(string text)
    {
        try { Console.Error.WriteLine(text); }
        catch (IOException) { }
    }
}
