using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.UI;

/// <summary>
/// Every button clicks, a switch has a sound of its own, and one whose data names an effect plays that. A button whose
/// data is <see cref="Silent"/> makes no sound.
/// </summary>
public sealed class ButtonSounds : SceneComponent
{
    public const string Silent = "None";

    protected override void OnCreate() => Game.Current.Stage.Clicked += Play;

    protected override void OnDestroy() => Game.Current.Stage.Clicked -= Play;

    static void Play(UIObject clicked)
    {
        if (clicked is Button button) SEManager.Instance.Play(SoundOf(button));
    }

    public static SoundEffect SoundOf(Button button)
    {
        if (button.Mode == ButtonMode.Radio) return SoundEffect.ClickSwitch;
        var name = button.Data == null ? button.CustomData : button.Data as string;
        return Enum.TryParse<SoundEffect>(name, out var effect) && Enum.IsDefined(effect) ? effect : SoundEffect.ClickButton;
    }
}

public static class ButtonExtensions
{
    /// <summary>Lets something that is no button be heard after its call.</summary>
    public static void AddListener(this UIEvent click, Action call, SoundEffect type) => click.Add(() =>
    {
        call();
        SEManager.Instance.Play(type);
    });
}
