/*
 * Holds the display, the operating space and the card effects of a level and keeps them running.
 * Initialize registers the listeners, creates the display that suits the battle and awaits the
 * parts; until it has finished, OnUpdate does nothing. After that, OnUpdate passes each update to
 * the display and lets CheckCountdown start or stop the ticking. Questions about roles, seats and
 * limits go on to the display and get null or a default value if there is none.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>The window over a kitchen that is played alone or against the robot.</summary>
public sealed class LevelMainWindow : UIWindowView, IClosableWindow, ILevelWindow
{
    const float LastSeconds = 10;

    [Child] readonly Graph _graphHud = null!;
    [Child] readonly CompOperatingSpace _compOperatingSpace = null!;
    [Child("CompCardEffectContent")] readonly CardEffectContent _cardEffectContent = null!;
    CompGameTargetHud? _gameTargetHud;
    /// <summary>
    /// The first holds back OnUpdate until all parts are ready, the second holds back the back key
    /// until the level has started.
    /// </summary>
    bool _isInitialized, _isCanPause;
    /// <summary>
    /// Doubles as the flag for the ticking: it is set while the sound loops and null otherwise.
    /// </summary>
    AudioPlayer? _countDownAudioPlayer;

    public Vector3 HudFailPos => default;

    public Loader? LoaderGoalIcon => _gameTargetHud?.CompScores.LoaderGoalIcon;

    public CompGameTargetHud? GameTargetHud => _gameTargetHud;

    public override async Task Initialize<T>(T data)
    {
        Clock = Clock.Pausable;
        // Registered before the first await, so that a start during loading is not missed.
        Listen<LevelEventDefine.LevelStart>(_ => _isCanPause = true);
        Listen<LevelEventDefine.GameFinish>(_ => StopCountdown());
        Listen<LevelEventDefine.GameFailTriggered>(_ => StopCountdown());   // whoever goes on hears it again
        _gameTargetHud = CreateHud(Content!);
        ComboPlayControl.Ensure();
        await Task.WhenAll(_gameTargetHud?.Initialize() ?? Task.CompletedTask, _compOperatingSpace.Initialize());
        _cardEffectContent.Initialize(_gameTargetHud);
        _isInitialized = true;
    }

    /// <summary>The display lies above its placeholder and below all flights.</summary>
    CompGameTargetHud? CreateHud(UIComponent content)
    {
        var level = LevelInfo.Current;
        // PvE comes first, whatever the scene says; a battle of another type gets DoublePlayer in
        // a scene that stands alone and ShardOrder elsewhere.
        var kind = level.BattleType == BattleType.Pve ? "SinglePlayer" : level.LevelEntry.SceneStandAlone ? "DoublePlayer" : "ShardOrder";
        if (Game.Current.Packages.Create("LevelWindowPackage", "CompGameTargetHudWith" + kind) is not CompGameTargetHud hud) return null;
        hud.Name = nameof(CompGameTargetHud);
        // With the placeholder at index 3 the display takes 4, and whatever was there moves up to
        // 5, above it.
        content.Insert(hud, content.IndexOf(_graphHud) + 1);
        // Centred at the upper edge: a display 1200 wide in content 1920 wide starts at 360.
        hud.Position = new((content.Width - hud.Width) * 0.5f, 0);
        return hud;
    }

    public Task ShowEnterEffect() => _compOperatingSpace.ShowEnterEffect();

    public void OnUpdate()
    {
        if (!_isInitialized) return;
        _gameTargetHud?.OnGameUpdate();
        if (LevelManager.Instance is { } level) CheckCountdown(level.RemainingTime);
    }

    /// <summary>A clock ticks in the last seconds; time that is won silences it again.</summary>
    void CheckCountdown(float remaining)
    {
        // A level without a time limit has no countdown.
        if (LevelInfo.Current.LimitTimer < 1) return;
        // Ticks from 10 seconds down to just above 0. This runs at each update, so the assignment
        // only to null keeps a second loop from starting over the first.
        if (remaining is <= 0 or > LastSeconds) StopCountdown();
        else _countDownAudioPlayer ??= SEManager.Instance.Play(SoundEffect.Countdown, isLoop: true);
    }

    void StopCountdown()
    {
        if (_countDownAudioPlayer == null) return;
        SEManager.Instance.Stop(SoundEffect.Countdown, _countDownAudioPlayer, isNeedFade: false);
        // Cleared so that the ticking can start anew if the remaining time falls to 10 seconds
        // again.
        _countDownAudioPlayer = null;
    }

    /// <summary>The back key pauses a level; it never closes its window.</summary>
    public void CloseWindow()
    {
        if (_isCanPause) LevelManager.Instance?.OpenPauseWindow();
    }

    public Vector3 GetRoleWorldPosition(PlayerType playerType) => _gameTargetHud?.GetRoleWorldPosition(playerType) ?? default;

    /// <summary>Null where the display has no strips of seats.</summary>
    public List<CompSeat?>? QueryCompSeats(PlayerType playerType, List<int>? seatsIndex) =>
        (_gameTargetHud as CompGameTargetHudWithDoublePlayer)?.QueryCompSeats(playerType, seatsIndex);

    public Loader? GetLimitLoader(LimitType limitType) => _gameTargetHud?.GetLimitLoader(limitType);

    protected override void OnDispose()
    {
        // The sound loops until it is stopped, so a window that goes during the last seconds has
        // to silence it.
        StopCountdown();
        base.OnDispose();
    }
}
