/*
 * Plays the opening of a level as one chain. Initialize fills the goal text and, outside plain
 * Pve, both contestants; OnShown then starts PlayAnimation, which lets the roles in with or
 * without the versus scene, plays the cook panel and closes the window. _battleType picks the
 * branches and is set in Initialize, which therefore has to run before OnShown. ShowEffect runs
 * beside the chain, on the stage, and cleans up after itself.
 */
using Torvik.Quenbar.Duel;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>
/// Opens a level by itself: where two cook against each other they are shown first; the goal flies through, then "Ready, cook!".
/// Nothing can be pressed; the level waits for its end.
/// </summary>
public sealed class RestaurantPrepareCookingWindow : UIWindowView, IClosableWindow
{
    const string Effect = "Assets/Game/Effect/Prefab/Effect_GuanqiaXinxi.prefab";
    const string Versus = "Assets/Game/Restaurants/UI/Prefabs/MatchmakingVS.prefab";
    const int RegionWithFanfare = 2;
    const float VersusTime = 1;
    const float CardsLand = 0.8f;
    const float BrightenTime = 0.25f;
    const float BeforeRoles = 0.3f;
    const float BeforeReady = 0.8f;
    const float GoalSoundDelay = 0.1f;
    const float EffectTime = 0.5f;
    const float EffectFades = 3;

    [Child("CompCookPanel/Goal/TextPointTips")] readonly RichText _textPointTips = null!;
    [Child("CompCookPanel/Goal/LoaderGoal")] readonly Loader _loaderGoal = null!;
    [Child("CompCookPanel/Show1")] readonly Transition _showReady = null!;
    [Child("CompCookPanel/Show2")] readonly Transition _showGoalAndReady = null!;
    [Child("CompVSPanel")] readonly UIComponent _compVSPanel = null!;
    [Child("CompVSPanel/CompSelfInfo")] readonly RestaurantStartCookPlayerInfo _selfInfo = null!;
    [Child("CompVSPanel/CompOpponentInfo")] readonly RestaurantStartCookPlayerInfo _opponentInfo = null!;
    [Child("CompVSPanel/GraphVS")] readonly Graph _graphVS = null!;
    [Child("CompVSPanel/Show")] readonly Transition _showVersus = null!;
    [Child("CompVSPanel/Hide")] readonly Transition _hideVersus = null!;
    [Child] readonly Graph _graphEffect = null!;

    BattleType _battleType;
    bool _levelStart;

    public override Task Initialize<T>(T data)
    {
        var level = LevelInfo.Current;
        // Without a battle type in the window's data the level's own is used.
        _battleType = DataAs<RestaurantPrepareCookingWindowData>(data)?.BattleType ?? level.BattleType;
        _loaderGoal.Url = level.LevelGoal.IconUrl();
        // A goal without a key leaves the text untouched. An empty LevelScore passes its default
        // value to the text instead of throwing.
        if (GoalKey(level) is { } key) _textPointTips.Value = StringUtils.GetLocalizedString(key, level.LevelScore.FirstOrDefault()) ?? "";
        if (_battleType == BattleType.Pve)
        {
            UISystem.ChangeModalLayerAlpha(0);   // the dark is for those who are shown against each other
            return Task.CompletedTask;
        }
        // Listening begins before CheckSceneReady reports to the server, so a start that arrives
        // during the versus animation is kept in the flag and not missed.
        Listen<RestaurantPvpDefine.ReceivedLevelStart>(_ => _levelStart = true);
        return Task.WhenAll(
            _selfInfo.Initialize(_battleType, isSelf: true, isLeft: true),
            _opponentInfo.Initialize(_battleType, isSelf: false, isLeft: false));
    }

    static string? GoalKey(LevelInfo level)
    {
        // The level's own battle type counts here, not the one from the window's data. A gold goal
        // in Pve at a Normal level gives LEVEL_GOAL_COINS, against a robot BATTEL_GOAL_COINS; the
        // spelling of the keys has to match the text table.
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
        // The finally also runs when a step throws or is cancelled, so a broken animation can't
        // leave the level waiting.
        try
        {
            await Clock.Game.Delay(BeforeRoles, this);
            if (_battleType == BattleType.Pve) LetChefsIn();
            else await PlayVersus();
            await PlayCookPanelAnimation();
        }
        finally { Close(); }   // the level waits for that
    }

    async Task PlayVersus()
    {
        _compVSPanel.Visible = true;
        // Both hooks have to be set before PlayAsync, as the transition calls them while it runs.
        _showVersus.SetHook("Strike", () => Start(() => UiToolkitUtils.CreateObjectToGraph(Versus, _graphVS)));
        _showVersus.SetHook("DoShake", static () => SceneUtils.CameraDoShake(0.15f, 8, 0.5f));
        await _showVersus.PlayAsync();
        SEManager.Instance.Play(SoundEffect.PvpVS);
        await Clock.Game.Delay(VersusTime, this);
        // A robot needs no waiting; in Pvp the chefs stay out until the server starts the level or
        // the connection is lost.
        if (_battleType == BattleType.Pvp) await CheckSceneReady();
        if (_battleType == BattleType.PveWithRobot && LevelInfo.Current.Region == RegionWithFanfare)
            SEManager.Instance.Play(SoundEffect.Restaurant1Start);
        LetChefsIn();
        // Starts from the present alpha and isn't awaited, so the dark lifts while the cards'
        // panel hides.
        _ = Tween.Value(UIRoot.ModalColor.Alpha, 0f, BrightenTime, UISystem.ChangeModalLayerAlpha).SetTarget(this);
        await _hideVersus.PlayAsync();
        _compVSPanel.Visible = false;
        await Clock.Game.Delay(CardsLand, this);
    }

    /// <summary>Waits for the opponent's kitchen. The server ends the duel if that takes too long.</summary>
    Task CheckSceneReady()
    {
        var session = RestaurantPvpManager.Instance.PKEvent;
        session.SendSceneReady();
        // A lost connection ends the wait too; the animation then goes on to its end and the
        // window still closes.
        return Clock.Game.Until(() => _levelStart || !session.IsConnectedToServer, this);
    }

    /// <summary>The level's display takes over the cards.</summary>
    void LetChefsIn()
    {
        // The loaders are hidden after the event has handed them over. In Pve the two infos were
        // never initialized, so this window has given those loaders no card.
        LevelEventDefine.FlyCardOnGameStart.SendEventMessage(_selfInfo.LoaderCard, _opponentInfo.LoaderCard);
        LevelEventDefine.RoleEnter.SendEventMessage();
        _selfInfo.LoaderCard.Visible = _opponentInfo.LoaderCard.Visible = false;
    }

    /// <summary>A duel has no goal to tell.</summary>
    Task PlayCookPanelAnimation()
    {
        var isDuel = _battleType == BattleType.Pvp;
        SEManager.Instance.Play(SoundEffect.PvpCookShow, delay: GoalSoundDelay);
        // A duel plays Show1, without the goal, so its ready sound comes at once; otherwise it
        // waits 0.8 seconds for the goal. The effect comes after 0.8 seconds in both cases.
        SEManager.Instance.Play(SoundEffect.ReadyCook, delay: isDuel ? 0 : BeforeReady);
        Tween.Wait(BeforeReady, () => Start(ShowEffect)).SetTarget(this);
        return (isDuel ? _showReady : _showGoalAndReady).PlayAsync();
    }

    protected override void OnDispose()
    {
        // Both branches change the modal layer's alpha, which is shared by the windows, so it has
        // to be put back here.
        UISystem.RestoreModalLayerAlpha();
        base.OnDispose();
    }

    /// <summary>It outlives the window.</summary>
    async Task ShowEffect()
    {
        // On the stage the graph is no longer disposed with the window. The delays below hang on
        // the graph for the same reason, and the finally has to dispose it.
        UiToolkitUtils.AddChildWithWorldPosition(Game.Current.Stage, _graphEffect);
        try
        {
            var effect = await UiToolkitUtils.CreateObjectToGraph(Effect, _graphEffect);
            await Clock.Game.Delay(EffectTime, _graphEffect);
            // Without an effect the loop is empty. Stopped particles get three more seconds to
            // fade before the graph goes.
            foreach (var particles in effect?.GetAll<Particles>() ?? []) particles.Stop();
            await Clock.Game.Delay(EffectFades, _graphEffect);
        }
        finally { _graphEffect.Dispose(); }
    }

    /// <summary>
    /// Ignores a request to close from outside, which would cut the chain short; PlayAnimation
    /// closes the window itself.
    /// </summary>
    public void CloseWindow() { }
}
