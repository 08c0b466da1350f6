/*
 * Plays a short scripted introduction and then closes itself. NormalShowAnimation starts
 * ShowEnterAnimation, which blocks touches, opens the curtain while the host drops in, presents
 * the player and then the opponent, and moves the host out. The steps start tweens without
 * awaiting them and rely on a Wait of at least the same length to stay in order, so a changed
 * tween time needs a look at the wait that follows it.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>Before a new player's first boss the curtain opens and a host introduces both chefs. It runs and closes by itself.</summary>
public sealed class FirstEnterShowWindow : UIWindowView, IClosableWindow
{
    const string Curtain = "Assets/Game/Common/Prefabs/FirstEnterShow.prefab";
    const string Fireworks = "Assets/Game/Effect/Prefab/Effect_BossRuchangyanhua.prefab";
    const string Host = "Assets/Game/Guide/Prefabs/Role/Compere.prefab";
    const string Colours = "Assets/Game/Effect/Prefab/Effect_GuanqiaXingxing.prefab";
    const float Step = 0.3f;
    const float ReadingTime = 1;
    const float HostDrop = 300, HostExit = 900;

    [Child("Root/Bg")] readonly Graph _background = null!;
    [Child("Root/Text1")] readonly Text _text1 = null!;
    [Child("Root/Text2")] readonly Text _text2 = null!;
    [Child("Root/RoleRoot")] readonly Graph _roleRoot = null!;
    [Child("Root/EffectRoot")] readonly Graph _effectRoot = null!;
    [Child("Root/EffectRoot2")] readonly Graph _effectRoot2 = null!;
    [Child("Root/EffectRoot3")] readonly Graph _effectRoot3 = null!;

    SkeletalAnimator? _rolePuppetAnimation;
    SceneObject? _effectGo;

    public override Task Initialize<T>(T data) => Task.CompletedTask;

    protected override void NormalShowAnimation() => Start(ShowEnterAnimation);

    /// <summary>The level waits for the window, so it closes whatever happens.</summary>
    async Task ShowEnterAnimation()
    {
        // Declared outside the try, so touches stay blocked until CloseImmediately in the finally
        // block has run.
        using var block = UITouchController.Block(this);
        try
        {
            await OpenCurtain();
            _effectGo = await UiToolkitUtils.CreateObjectToGraph(Colours, _effectRoot3);
            await ShowContestant(PlayerType.Player, "DIALOGUE_NOVICELEVEL_17", "DIALOGUE_NOVICELEVEL_18", "Blue");
            await Wait(Step);
            await ShowContestant(PlayerType.Opponent, "DIALOGUE_NOVICELEVEL_19", "DIALOGUE_NOVICELEVEL_20", "Red");
            _ = MoveHost(HostExit, Step);
            await Wait(Step);
        }
        finally { CloseImmediately(); }
    }

    async Task OpenCurtain()
    {
        const string Opens = "animation";
        var curtain = AnimatorOf(await UiToolkitUtils.CreateObjectToGraph(Curtain, _effectRoot));
        // Host and fireworks start as soon as the curtain is loaded, and also when it has no
        // animator; in that case there is nothing to wait for and the first contestant follows.
        Start(ShowRoleEnter);
        Start(() => UiToolkitUtils.CreateObjectToGraph(Fireworks, _effectRoot2));
        if (curtain == null) return;
        curtain.PlaySkeletalClip(Opens, isLoop: false);
        await Wait(curtain.GetAnimationTime(Opens));
        _ = curtain.DoSkeletonAlpha(0, Step);
        await Wait(Step);
    }

    async Task ShowRoleEnter()
    {
        // Lifted before it is made visible, so that the drop by the same HostDrop ends where it
        // was laid out: from 500 up to 200 and back to 500.
        _roleRoot.Y -= HostDrop;
        _rolePuppetAnimation = AnimatorOf(await UiToolkitUtils.CreateObjectToGraph(Host, _roleRoot));
        _roleRoot.Visible = true;
        _ = MoveHost(HostDrop, 0.1f);
        Cheer();
        SEManager.Instance.Play(SoundEffect.FTUEPresenterEnter);
    }

    async Task ShowContestant(PlayerType side, string firstLine, string secondLine, string colour)
    {
        UIObject[] words = [_background, _text1, _text2];
        LevelEventDefine.SingleRoleEnter.SendEventMessage((int)side);
        _text1.Value = StringUtils.GetLocalizedString(firstLine) ?? "";
        _text2.Value = StringUtils.GetLocalizedString(secondLine) ?? "";
        _effectGo?.Find(colour).TrySetActive(true);
        Cheer();
        // Grow starts from the present scale, so the parts must stand at 0 here to be seen
        // growing.
        foreach (var part in words) (part.Scale, part.Visible) = (Vector2.Zero, true);
        ShowBackground(1);
        Grow(_text1, 1, Step);
        await Wait(ReadingTime);
        Grow(_text2, 1.5f, Step);
        await Wait(ReadingTime);
        ShowBackground(0);
        Grow(_text1, 0, 0.2f);
        Grow(_text2, 0, 0.2f);
        // Covers the background's shrinking, 0.3 s, and that of the texts, 0.2 s, so the parts are
        // hidden only after they have reached 0.
        await Wait(Step);
        _effectGo?.Find(colour).TrySetActive(false);
        foreach (var part in words) part.Visible = false;
    }

    /// <summary>
    /// The amount has to be 0 or 1, as alpha runs from 1 - amount to amount: 1 fades in from 0, and
    /// 0 fades out from 1.
    /// </summary>
    void ShowBackground(float amount)
    {
        Grow(_background, amount, Step);
        Tween.Value(1 - amount, amount, Step, alpha => _background.Alpha = alpha).SetTarget(_background);
    }

    void Cheer() => _rolePuppetAnimation?.PlaySkeletalClip("Happy", isLoop: false, "Happy_idle", isNextLoop: true);

    Tween MoveHost(float down, float seconds) =>
        Tween.Value(_roleRoot.Y, _roleRoot.Y + down, seconds, y => _roleRoot.Y = y).SetTarget(_roleRoot);

    static void Grow(UIObject part, float scale, float seconds) =>
        Tween.Value(part.Scale, new(scale), seconds, now => part.Scale = now).SetTarget(part);

    static SkeletalAnimator? AnimatorOf(SceneObject? thing) => thing?.Find("Puppet")?.Get<SkeletalAnimator>();

    Task Wait(float seconds) => Clock.Game.Delay(seconds, this).AsTask();

    /// <summary>
    /// A request to close opens the level's pause window instead; the introduction itself ends
    /// through CloseImmediately.
    /// </summary>
    public void CloseWindow() => LevelManager.Instance?.OpenPauseWindow();
}
