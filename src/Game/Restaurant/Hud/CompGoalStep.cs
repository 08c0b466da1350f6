using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>A star of the score bar.</summary>
public sealed class CompGoalStep : AbstractUIComponent
{
    const string Burst = "Assets/Game/Effect/Prefab/Effect_UI_BaoDian_Orange.prefab";
    const float BurstTime = 1;
    const float BurstScale = 30;

    /// <summary>The three stars of a level sound one after the other as a chord.</summary>
    static readonly float[] Chord = [1, 1.26f, 1.5f];

    [Child] readonly Text _textValue = null!;
    [Child] readonly Graph _graph = null!;
    [Child] readonly Controller _state = null!;
    [Child] readonly Transition _light = null!;

    public void Show(int threshold)
    {
        Visible = true;
        _textValue.Value = threshold.ToString();
    }

    /// <param name="place">0 for the first star of the bar.</param>
    public void Light(int place)
    {
        SEManager.Instance.Play(SoundEffect.PvpAStarShow, pitch: Chord[place]);
        _state.Index = 1;
        _light.Play();
        Start(ShowEffect);
    }

    async Task ShowEffect()
    {
        if (await UiToolkitUtils.CreateObjectToGraph(Burst, _graph, BurstScale) is not { } burst) return;
        await GameTweenManager.Instance.DelayAsync(BurstTime, this);
        burst.Destroy();
    }
}
