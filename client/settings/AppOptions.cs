using System.Globalization;

namespace Ostrevalde.Client;

/// <summary>The player's options on this computer, the same for all accounts.</summary>
public static class AppOptions
{
    public static bool LimitedFps { get => IsOn("LimitedFPS"); set => Switch("LimitedFPS", value); }
    public static int FramesPerSecond => LimitedFps ? 30 : 60;

    /// <summary>Ask before spending currency.</summary>
    public static bool SpendConfirmationPopups
    {
        get => IsOn("SpendConfirm", otherwise: true);
        set => Switch("SpendConfirm", value);
    }

    /// <summary>The share of the troops that the army picker selects by itself.</summary>
    public static int AutoSelectPerc { get => Read("AutoSelectPerc", 100); set => Write("AutoSelectPerc", value); }

    public static int QualitySetting { get => Read("QualitySetting", 1); set => Write("QualitySetting", value); }

    public static float VolumeSoundEffects
    {
        get => Read("volumeSoundEffects", 1f);
        set => Write("volumeSoundEffects", value);
    }

    public static float VolumeMusic { get => Read("volumeMusic", 1f); set => Write("volumeMusic", value); }

    /// <summary>Which parts of the main screen the player has folded away.</summary>
    public static bool IsChatFolded
    {
        get => IsOn("MiniatureChatMinimized");
        set => Switch("MiniatureChatMinimized", value);
    }

    public static bool IsOperationListFolded
    {
        get => !IsOn("OperationListMaxed", otherwise: true);
        set => Switch("OperationListMaxed", !value);
    }

    static bool IsOn(string key, bool otherwise = false) => Read(key, otherwise ? 1 : 0) == 1;
    static void Switch(string key, bool isOn) => Write(key, isOn ? 1 : 0);

    static T Read<T>(string key, T otherwise) where T : IParsable<T> =>
        T.TryParse(World.Current.Host.Settings.Read(key), CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    static void Write<T>(string key, T value) where T : IFormattable =>
        World.Current.Host.Settings.Write(key, value.ToString(null, CultureInfo.InvariantCulture));
}
