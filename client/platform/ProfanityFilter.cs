using System.Text.RegularExpressions;
using Ostrevalde.Rules;

namespace Ostrevalde.Client;

/// <summary>Covers rude words in what other players write, and takes away accents that would cover other lines.
/// What the player writes himself leaves as it is.</summary>
public static partial class ProfanityFilter
{
    [GeneratedRegex(
        @"\b(?:fuck|shit|bitch|cunt|asshole|wanker|whore|nigger|faggot|retard|arschl[oö]ch|schei(?:ß|ss)e|fick(?!le)|fotze|hurensohn|wichser|schlampe|missgeburt)\w*", RegexOptions.IgnoreCase)]
    static partial Regex RudeWords { get; }

    public static string Clean(string? text) =>
        RudeWords.Replace(Writing.WithoutPiles(text ?? ""), word => new string('*', word.Length));
}
