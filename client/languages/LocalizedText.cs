namespace Ostrevalde.Client;

/// <param name="sizeMod">Scales the label's letters for a text that would not fit otherwise.</param>
public sealed record LocalizedText(string id, string text, float sizeMod = 1);
