using System.Globalization;

namespace Ostrevalde.Game.Core;

/// <summary>The player's options on this computer, the same for all accounts.</summary>
public static class AppOptions
{
    public static bool LimitedFps { get => Read("LimitedFPS", 0) == 1; set => Write("LimitedFPS", value ? 1 : 0); }

    /// <summary>Ask before spending currency.</summary>
    public static bool SpendConfirmationPopups { get => Read("SpendConfirm", 1) == 1; set => Write("SpendConfirm", value ? 1 : 0); }

    /// <summary>The share of the troops that the army picker selects by itself.</summary>
    public static int AutoSelectPerc { get => Read("AutoSelectPerc", 100); set => Write("AutoSelectPerc", value); }
    public static int QualitySetting { get => Read("QualitySetting", 1); set => Write("QualitySetting", value); }

    static int Read(string key, int otherwise) => int.TryParse(World.Current.Host.Settings.Read(key), CultureInfo.InvariantCulture, out var value) ? value : otherwise;
    static void Write(string key, int value) => World.Current.Host.Settings.Write(key, value.ToString(CultureInfo.InvariantCulture));
}
