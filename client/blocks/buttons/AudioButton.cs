namespace Ostrevalde.Client;

/// <summary>Lets a button be heard. Every button has one.</summary>
public sealed class AudioButton(Button button) : Component
{
    public enum ButtonSound { NONE, BUTTON, BUILD }

    public ButtonSound targetSound = ButtonSound.BUTTON;

    // The sound belongs to the press, whatever the button does; so it comes before its action.
    protected override void OnFirstEnabled() => button.Down += ActionPlaySound;

    public void ActionPlaySound()
    {
        if (targetSound == ButtonSound.NONE) return;
        SoundHandler.Instance.PlayOnce(targetSound == ButtonSound.BUILD ? "button_build" : "button_click");
    }
}

public static class AudioButtonExtensions
{
    public static T WithSound<T>(this T button, AudioButton.ButtonSound sound) where T : Component
    {
        button.Object.Get<AudioButton>()!.targetSound = sound;
        return button;
    }
}
