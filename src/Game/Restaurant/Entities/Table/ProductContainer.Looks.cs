/*
 * Switches a place's scene objects and sounds as its product cooks, is done and burns.
 * OnEnterCooking, OnCooked and OnEnterBurnt follow that course, and ChangeIdleObj maps each
 * WorkState to the objects to show. The working and the cooked sound share _tempAudioPlayer, so
 * one must be stopped or forgotten before the other takes the field. OnUpdate pauses and resumes
 * whichever player is there.
 */
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>How a place looks.</summary>
public enum WorkState { idle = 0, work = 1, cooked = 2, burning = 3, burn = 4 }

// What a place shows and lets hear while its product changes.
public partial class ProductContainer
{
    public SceneObject[] IdleGOs = [];
    public SceneObject[] WorkGOs = [];
    public SceneObject[] CookedObjs = [];
    public SceneObject[] BurnObjs = [];

    /// <summary>Hidden together with the place.</summary>
    public SceneObject[] RenderGOs = [];

    /// <summary>
    /// When set, a place that is not acting keeps the look it has.
    /// </summary>
    public bool ObjDisableNotChangeIdleObj;

    /// <summary>Ingredients lie here as they are; nothing cooks.</summary>
    public bool UseSprite;

    public bool ForceElastic;

    /// <summary>It does not bounce while it holds only these or nothing.</summary>
    public List<int> NoElasticIDs = [];

    [Authored] TapContainerSound _touchSound = TapContainerSound.None;
    [Authored] List<DeviceWorkingSound> _workSounds = [];
    [Authored] bool _isLoop = false;
    [Authored] bool _isNotFade = false;
    [Authored] DeviceCompleteSound _completeSound = DeviceCompleteSound.None;
    [Authored] List<DeviceCookedSound> _cookedSounds = [];

    /// <summary>
    /// The scale at rest, read again by SetVisible and restored before each bounce.
    /// </summary>
    Vector3 _initScale = Vector3.One;
    AudioPlayer? _tempAudioPlayer;
    /// <summary>
    /// Remembers that OnUpdate paused the player, so that it is resumed once and not on each
    /// update.
    /// </summary>
    bool _isSoundHeld;

    public void OnEnterCooking()
    {
        if (_workSounds.Count == 0) return;
        AudioPlayer? player = null;
        player = _tempAudioPlayer = SEManager.Instance.Play(OfStage(_workSounds).Convert2SoundEffect(), autoPause: false, isLoop: _isLoop,
            // the next sound may have begun while this one faded
            callback: () => { if (_tempAudioPlayer == player) _tempAudioPlayer = null; });
    }

    /// <param name="isIntoCooked">It stays as it is; else it begins to burn.</param>
    public void OnCooked(bool isIntoCooked)
    {
        // Only a looping sound has to be stopped; a single one runs out by itself.
        if (_isLoop && _workSounds.Count > 0)
        {
            SEManager.Instance.Stop(OfStage(_workSounds).Convert2SoundEffect(), _tempAudioPlayer, !_isNotFade);
            _tempAudioPlayer = null;
        }
        SEManager.Instance.Play(_completeSound.Convert2SoundEffect());
        if (_cookedSounds.Count > 0) _tempAudioPlayer = SEManager.Instance.Play(OfStage(_cookedSounds).Convert2SoundEffect(), isLoop: true);
        CookedResponse.Invoke();
        ChangeIdleObj(isIntoCooked ? WorkState.cooked : WorkState.burning);
        // Serving comes last: it stops the cooked sound and sets the idle look, which the steps
        // above would otherwise undo.
        if (AutoServe) Serve();
    }

    public void OnEnterBurnt()
    {
        StopCookedMusic();
        ChangeIdleObj(WorkState.burn);
    }

    public void PlayElasticAnimation()
    {
        if (!UseSprite && !ForceElastic) return;
        // A bounce cut short leaves the scale somewhere in between; without the kill and the
        // reset, quick taps would start from there.
        Game.Current.Tweens.Kill(Object);
        Object.Scale = _initScale;
        if (!NoElasticIDs.IsTrueContainsAll(Ingredients)) CommonTween.DoElastic(Object);
    }

    void SetVisible(bool visible)
    {
        Object.IsActive = visible;
        if (!visible) foreach (var render in RenderGOs) render.IsActive = false;
        _initScale = Object.NormalScale();
    }

    void ChangeIdleObj(WorkState look)
    {
        if (ObjDisableNotChangeIdleObj && !IsActing) return;
        // Without a level, food counts as able to burn.
        var canBurn = LevelManager.Instance?.CanBurnt != false;
        Show(
            IdleGOs,
            look == WorkState.idle
                || look == WorkState.cooked && (CookedObjs.Length == 0 || canBurn)
                || look == WorkState.burn && BurnObjs.Length == 0);
        Show(WorkGOs, look == WorkState.work || look == WorkState.burning && CookedObjs.Length == 0);
        Show(BurnObjs, look == WorkState.burn);
        // CookedObjs mark the time to act. If food can burn, they show while it is burning, and a
        // cooked product falls back to IdleGOs; if it cannot, they show as soon as it is cooked.
        Show(CookedObjs, look == (canBurn ? WorkState.burning : WorkState.cooked));

        static void Show(SceneObject[] things, bool isShown)
        {
            foreach (var thing in things) thing.IsActive = isShown;
        }
    }

    void StopCookedMusic()
    {
        // Without cooked sounds, a remaining player belongs to the working sound and is left
        // alone.
        if (_cookedSounds.Count == 0) return;
        SEManager.Instance.Stop(OfStage(_cookedSounds).Convert2SoundEffect(), _tempAudioPlayer, isNeedFade: true);
        _tempAudioPlayer = null;
    }

    /// <summary>
    /// Stages count from 1 and the last sound serves all higher ones: with three sounds, stage 1
    /// takes index 0 and stage 5 index 2. The list must not be empty, since Clamp throws when the
    /// upper bound is -1.
    /// </summary>
    T OfStage<T>(List<T> sounds) => sounds[Math.Clamp(Stage.Of(ContainerGroup.LinkedIdForCookerTime) - 1, 0, sounds.Count - 1)];

    /// <summary>The device's own sound stands still with the kitchen's clock, and while a card freezes the tables.</summary>
    protected override void OnUpdate()
    {
        if (_tempAudioPlayer == null || LevelManager.Instance is not { } level) return;
        if (!Object.Clock.IsRunning || level.BuffStatusController.IsWorktableFreeze)
        {
            _isSoundHeld = true;
            _tempAudioPlayer.Pause();
        }
        else if (_isSoundHeld && level.IsRunning)
        {
            _isSoundHeld = false;
            _tempAudioPlayer.UnPause();
        }
    }
}
