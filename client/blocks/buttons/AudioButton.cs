namespace Ostrevalde.Client;

/// <summary>Lets a button be heard.</summary>
public sealed class AudioButton(Button button, AudioButton.ButtonSound targetSound = AudioButton.ButtonSound.BUTTON)
    : Component
{
    public enum ButtonSound { NONE, BUTTON, BUILD }

    // The sound belongs to the press, whatever the button does; so it comes before its action.
    protected override void OnFirstEnabled() => button.Down += ActionPlaySound;

    public void ActionPlaySound()
    {
        if (targetSound == ButtonSound.NONE) return;
        SoundHandler.Instance.PlayOnce(targetSound == ButtonSound.BUILD ? "button_build" : "button_click");
    }
}
