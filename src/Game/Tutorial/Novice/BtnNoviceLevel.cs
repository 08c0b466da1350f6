/*
 * Draws the points of the novice path and the button that starts the next level. Init sets a point
 * up from the profile, and ChangeState later moves it on with sound, glow and a bounce. Both go
 * through ShowType, which keeps _type, the status page and the looping light in step;
 * ShowLevelTitle then reads _type to pick the title. The play button stands apart from the points:
 * its switches, plain or animated, end in ChangeBtnStatus.
 */
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Tutorial;

/// <summary>Named as the pages of a point.</summary>
public enum NoviceLevelType { Lock, Unlock, Passed, Boss }

/// <summary>One point of a new player's path.</summary>
public sealed class BtnNoviceLevel : UIComponent
{
    const string LightEffect = "Assets/Game/Guide/Prefabs/Effect_Anniu.prefab";
    const float BossScale = 120, GlowTime = 0.3f, TitleTime = 0.2f;

    [Child] readonly Text _text = null!;
    [Child] readonly Text _textLevel = null!;
    [Child("Status")] readonly Controller _statusCtrl = null!;
    [Child] readonly Image _imgLight = null!;
    [Child] readonly Graph _lightEffectRoot = null!;
    [Child("Light/Show")] readonly Transition _lightTransition = null!;
    [Child] readonly Text _textBossName = null!;
    [Child] readonly Text _textYouWin = null!;
    [Child] readonly Graph _roleRoot = null!;

    NoviceLevelType _type;

    static GuideProfile Profile => GameSave.Current.Get<GuideProfile>();

    /// <param name="index">1 to 3; the third point is the boss's.</param>
    public void Init(NoviceLevelType type, int index)
    {
        // Index 3 becomes Boss whatever type is passed in; points 1 and 2 keep the caller's type.
        ShowType(index == GuideProfile.MaxNoviceLevel ? NoviceLevelType.Boss : type);
        _textLevel.Value = $"{index}";
        _text.Value = GetBtnString(index);
        // Before any step of the novice window was shown, the title stays hidden until
        // ShowLevelTitle brings it in.
        _text.Visible = Profile.ShowedNoviceLevel > 0;
        _imgLight.Visible = _type == NoviceLevelType.Unlock;
        // Loaded for locked points too: ShowType only toggles the root, so a later unlock needs no
        // further load.
        Start(() => UiToolkitUtils.CreateObjectToGraph(LightEffect, _lightEffectRoot));
        if (_type == NoviceLevelType.Boss) Start(InitBossNode);
    }

    public async Task ChangeState(NoviceLevelType type)
    {
        ShowType(type);
        if (type == NoviceLevelType.Unlock)
        {
            SEManager.Instance.Play(SoundEffect.FTUELevelPoint);
            // FadeGlow starts from the current alpha, so it must be 0 before the image appears;
            // otherwise there would be no fade in.
            _imgLight.Alpha = 0;
            _imgLight.Visible = true;
            FadeGlow(1);
        }
        else if (type == NoviceLevelType.Passed) FadeGlow(0);
        // The returned task lasts as long as the bounce, 0.15 + 0.2 + 0.2 = 0.55 seconds; the 0.3
        // second glow runs beside it.
        await this.ScaleThrough((0.7f, 0.15f), (1.1f, 0.2f), (1, 0.2f));
    }

    public void ShowLevelTitle(bool withAnimation)
    {
        var title = _type == NoviceLevelType.Boss ? _textBossName : _text;
        title.Visible = true;
        title.Scale = withAnimation ? Vector2.Zero : Vector2.One;
        if (withAnimation) title.ScaleThrough((1, TitleTime));
    }

    /// <summary>
    /// The third point gets no text here because InitBossNode fills its own name field from the
    /// role table.
    /// </summary>
    static string GetBtnString(int index) => index switch { 1 => "FIRST STEPS", 2 => "YOUR BOOSTER", _ => "" };

    void ShowType(NoviceLevelType type)
    {
        _type = type;
        _statusCtrl.Page = type.ToString();
        _lightEffectRoot.Visible = type == NoviceLevelType.Unlock;
        if (type == NoviceLevelType.Unlock) _lightTransition.Play(times: -1);
        else _lightTransition.Stop();
    }

    void FadeGlow(float to) => Tween.Value(_imgLight.Alpha, to, GlowTime, alpha => _imgLight.Alpha = alpha).SetTarget(this);

    async Task InitBossNode()
    {
        var isBeaten = Profile.NoviceLevel == GuideProfile.MaxNoviceLevel;
        _textBossName.Value = GameConfig.Current.Get<RoleConfig>().QueryById(NoviceLevels.Boss)?.NameText ?? "";
        _textBossName.Visible = !isBeaten && Profile.ShowedNoviceLevel > 0;
        _textYouWin.Visible = isBeaten;
        // A beaten boss shows only the win text, so his figure is not loaded.
        if (isBeaten) return;
        await UiToolkitUtils.CreateObjectToGraph($"Assets/Game/Role/Prefabs/Role_{NoviceLevels.Boss}.prefab", _roleRoot, BossScale);
    }
}

/// <summary>Starts the next level of the path. It takes no taps while it says that it is loading.</summary>
public sealed class BtnNoviceLevelPlay : Button
{
    const float BounceDown = 0.15f;

    [Child] readonly Text _text = null!;
    [Child] readonly Image _imgHand = null!;
    [Child] readonly Image _face = null!;
    [Child("Light/Show")] readonly Transition _light = null!;

    public void Init(bool active) => ChangeBtnStatus(active, showHand: false);

    public void ChangeBtnStatus(bool active, bool showHand)
    {
        Enabled = active;
        _text.Value = active ? "PLAY" : "LOADING...";
        _face.Src = active ? "ui://Kit/button-green-196" : "ui://Kit/button-disabled-196";
        // Going inactive hides the hand and forgets it: the next activation must pass showHand
        // again. Activating an already active button keeps a visible hand.
        _imgHand.Visible = active && (showHand || _imgHand.Visible);
        // The pulse loops without end, so the former one is killed first, or each activation would
        // add another to the same scale.
        Game.Current.Tweens.Kill(_imgHand);
        if (!active) return;
        Tween.Value(0.9f, 1.1f, 0.8f, scale => _imgHand.Scale = new(scale)).SetLoops(-1, LoopType.BackAndForth).SetTarget(_imgHand);
    }

    public void ChangeStatusWithAnimation(bool active, bool showHand)
    {
        this.ScaleThrough((0.8f, BounceDown), (1.2f, 0.2f), (1, 0.2f));
        if (active) _light.Play();
        // The new state appears when the button is smallest, 0.15 seconds in; BounceDown times
        // both the shrinking and this wait.
        Tween.Wait(BounceDown, () => ChangeBtnStatus(active, showHand)).SetTarget(this);
    }

    public void ChangeHandVisible(bool status) => _imgHand.Visible = status;
}
