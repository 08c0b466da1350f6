using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>
/// Opens a level by itself: the goal flies through, then "Ready, cook!". Nothing can be pressed; the level waits for its end.
/// </summary>
public sealed class RestaurantPrepareCookingWindow : UIWindowView, IClosableWindow
{
    const string Effect = "Assets/Game/Effect/Prefab/Effect_GuanqiaXinxi.prefab";
    const float BeforeRoles = 0.3f;
    const float BeforeReady = 0.8f;
    const float GoalSoundDelay = 0.1f;
    const float EffectTime = 0.5f;
    const float EffectFades = 3;

    [Child("CompCookPanel/Goal/TextPointTips")] readonly RichText _textPointTips = null!;
    [Child("CompCookPanel/Goal/LoaderGoal")] readonly Loader _loaderGoal = null!;
    [Child("CompCookPanel/Show2")] readonly Transition _show = null!;
    [Child] readonly Graph _graphEffect = null!;

    public override Task Initialize<T>(T data)
    {
        var level = LevelInfo.Current;
        _loaderGoal.Url = level.LevelGoal.IconUrl();
        if (GoalKey(level) is { } key) _textPointTips.Value = StringUtils.GetLocalizedString(key, level.LevelScore.FirstOrDefault()) ?? "";
        return Task.CompletedTask;
    }

    static string? GoalKey(LevelInfo level)
    {
        var isNormal = level.BattleType == BattleType.Pve && level.LevelType == LevelType.Normal;
        return level.LevelGoal switch
        {
            LevelGoal.Gold => isNormal ? "LEVEL_GOAL_COINS" : "BATTEL_GOAL_COINS",
            LevelGoal.Like => "LEVEL_GOAL_LIKES",
            LevelGoal.Dish => isNormal ? "LEVEL_GOAL_DISHES" : "BATTEL_GOAL_DISHES",
            LevelGoal.Heart => "LEVEL_GOAL_HEARTS",
            _ => null,
        };
    }

    public override void OnShown()
    {
        base.OnShown();
        Start(PlayAnimation);
    }

    async Task PlayAnimation()
    {
        try
        {
            await Clock.Game.Delay(BeforeRoles, this);
            LevelEventDefine.RoleEnter.SendEventMessage();
            SEManager.Instance.Play(SoundEffect.PvpCookShow, delay: GoalSoundDelay);
            SEManager.Instance.Play(SoundEffect.ReadyCook, delay: BeforeReady);
            _ = Tween.Wait(BeforeReady, () => Start(ShowEffect)).SetTarget(this);
            await _show.PlayAsync();
        }
        finally { Close(); }   // the level waits for that
    }

    /// <summary>It outlives the window.</summary>
    async Task ShowEffect()
    {
        UiToolkitUtils.AddChildWithWorldPosition(Game.Current.Stage, _graphEffect);
        try
        {
            var effect = await UiToolkitUtils.CreateObjectToGraph(Effect, _graphEffect);
            await Clock.Game.Delay(EffectTime, _graphEffect);
            foreach (var particles in effect?.GetAll<Particles>() ?? []) particles.Stop();
            await Clock.Game.Delay(EffectFades, _graphEffect);
        }
        finally { _graphEffect.Dispose(); }
    }

    public void CloseWindow() { }
}
