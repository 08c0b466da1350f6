/*
 * Plays a side's chef in answer to the messages of the level. InitUI loads the character and only
 * then adds the listeners; RoleEnter or SingleRoleEnter walks it in, and from there each clip goes
 * through Play, with reactions returning to PlayWorkAnimation when they finish.
 * _isPlayingWorkAnimation ties the chef's speed to the cooker timers while it works. _isGameEnd,
 * set by the result message, keeps later work, reactions and freezes from disturbing the final
 * clip.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>A side's chef, who walks in, works while the tables work, and takes part in what happens.</summary>
public sealed class CompRole : AbstractUIComponent
{
    const int CheerfulCombo = 3;
    const int ChefsShowGuide = 32000121;
    const int OpponentDarkGuide = 32000094;
    const string Bright = "Bright";
    const string Dark = "Dark";

    static readonly Vector2 OffStage = new(300, 30);

    PlayerType _playerType;
    bool _isDisplayName, _isGameEnd, _isPlayingWorkAnimation;

    [Child("CompRole")] readonly CommonRoleItem _roleItem = null!;
    [Child] readonly Text _textName = null!;
    [Child("Light")] readonly Loader _loaderLight = null!;
    [Child("LightStatus")] readonly Controller _lightStatusCtrl = null!;

    bool IsPlayer => _playerType == PlayerType.Player;

    static LevelManager? Level => LevelManager.Instance;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        Visible = false;
    }

    /// <summary>Until it is over the chef is neither seen nor does it react.</summary>
    public async Task InitUI(PlayerType playerType, bool isDisplayName)
    {
        (_playerType, _isDisplayName) = (playerType, isDisplayName);
        _textName.Visible = false;
        _roleItem.SetScale(1);
        if (!GameSave.Current.Get<GuideProfile>().IsPassedLastNoviceLevel) MoveOnInPauses();   // the guides of the first levels pause often
        if (IsPlayer) await InitSelfUI();
        else await InitOpponentUI();
        // The component appears with its light, but the chef itself stays hidden until Enter or
        // PlayWorkAnimation shows it.
        _roleItem.Visible = false;
        Visible = true;
        // Last, because the handlers play clips on a character that must be loaded by then.
        // Messages sent during the loading do not reach this chef.
        RegisterMessages();
    }

    async Task InitSelfUI()
    {
        _loaderLight.Url = "ui://LevelWindowPackage/Light_Blue";
        _textName.Value = StringUtils.GetLocalizedString("LEVEL_PLAYER_NAME") ?? "";
        await _roleItem.SetRoleToward(RoleToward.Right).CreateSelfRole();
    }

    async Task InitOpponentUI()
    {
        _loaderLight.Url = "ui://LevelWindowPackage/Light_Red";
        // Without a robot's configuration the role is 0.
        var role = LevelInfo.Current.RobotLevelConfig?.CharacterId ?? 0;
        _textName.Value = GameConfig.Current.Get<RoleConfig>().GetNameText(role) ?? "";
        await _roleItem.CreateRole(role);
    }

    void RegisterMessages()
    {
        Listen<LevelEventDefine.RoleEnter>(_ => OnRoleEnter());
        Listen<LevelEventDefine.SingleRoleEnter>(message => OnSingleRoleEnter(message.EnterIndex));
        // Only the step onto this very level counts; higher ones bring no further cheer.
        Listen<LevelEventDefine.ComboLevelUpdate>(message => { if (IsPlayer && message.Level == CheerfulCombo) React("Happy"); });
        Listen<LevelEventDefine.WorkTableStartWork>(_ => PlayWorkAnimation());
        Listen<LevelEventDefine.ShowGameResultHintWindow>(message => OnShowGameResultWindow(message.IsWin));
        Listen<GuideEventDefine.TriggerBegin>(message => { if (!IsPlayer) OnGuide(message.Id); });
        Listen<LevelEventDefine.EndDisplayCardEffectBlackCurtain>(message =>
        {
            if (message.ReleasePlayer == _playerType && IsAttack(message.CardId)) React("Happy");
        });
        Listen<LevelEventDefine.EndDisplayCardEffect>(message =>
            OnDisplayCardEffectEnd(message.ReleasePlayer == _playerType, IsAttack(message.CardId)));
        Listen<LevelEventDefine.WorktableFreezeStatusChanged>(message =>
        {
            if (message.PlayerType == _playerType) OnFreezeChanged(message.IsFreeze);
        });
        Listen<LevelEventDefine.CookerTimerFlowRateChanged>(message =>
        {
            if (message.PlayerType == _playerType && !_isGameEnd && _isPlayingWorkAnimation) RefreshSpeed();
        });
    }

    void OnRoleEnter()
    {
        _lightStatusCtrl.Page = Bright;   // an introduction may have left it in the dark
        // In a battle with a robot, before the novice level is passed, this message only turns the
        // light on; the chef then comes in by SingleRoleEnter, or is shown by PlayWorkAnimation.
        if (Level?.BattleType != BattleType.PveWithRobot || GameSave.Current.Get<GuideProfile>().IsPassedNoviceLevel) Enter();
    }

    void OnSingleRoleEnter(int index)
    {
        // The index is a PlayerType as a number. When it is not its own turn, the player's chef
        // goes dark, while the opponent's keeps its light as it is.
        var isOwnTurn = index == (int)_playerType;
        if (!isOwnTurn && !IsPlayer) return;
        _lightStatusCtrl.Page = isOwnTurn ? Bright : Dark;
        if (isOwnTurn) Enter();
    }

    /// <summary>Walks in from its own side, then steps up to its place.</summary>
    void Enter()
    {
        // The position at the call is taken as the goal of the walk, so the chef must stand at its
        // place when Enter is called. The player's starts 300 to the left of it, the opponent's
        // 300 to the right, both shifted by 30 in Y. X closes in one second, then Y follows after
        // a short delay.
        var place = _roleItem.Position;
        var side = IsPlayer ? -OffStage.X : OffStage.X;
        _roleItem.Position = place + new Vector2(side, OffStage.Y);
        _roleItem.Visible = true;
        Play("In", isLoop: true);
        Tween.Value(side, 0, 1, shift => _roleItem.X = place.X + shift).SetEase(Ease.Linear).SetTarget(_roleItem).OnComplete(() =>
        {
            _textName.Visible = _isDisplayName;
            // Work or the end of the game may have begun during the walk, and Idle must not
            // replace their clips.
            if (!_isPlayingWorkAnimation && !_isGameEnd) Play("Idle", isLoop: true);
            Tween.Value(OffStage.Y, 0, 0.4f, shift => _roleItem.Y = place.Y + shift)
                .SetEase(Ease.Linear)
                .SetDelay(0.15f)
                .SetTarget(_roleItem);
        });
    }

    void Play(string clip, bool isLoop, Action? complete = null)
    {
        // Cleared for every clip, and the speed goes back to 1, so that a reaction does not run at
        // the pace of the tables. A paused chef keeps its time scale.
        _isPlayingWorkAnimation = false;
        if (!_roleItem.IsPause) _roleItem.SetTimeScale(1);
        _roleItem.PlayRoleClip(clip, isLoop, complete);
    }

    void PlayWorkAnimation()
    {
        if (_isGameEnd) return;
        _roleItem.Visible = true;   // whoever skips the introduction still has a chef
        // A character without a Work clip idles instead and does not count as working, so its
        // speed stays 1.
        var works = _roleItem.HasClip("Work");
        Play(works ? "Work" : "Idle", isLoop: true);
        // Set after Play, which clears it; otherwise RefreshSpeed would find false and leave the
        // speed at 1.
        _isPlayingWorkAnimation = works;
        RefreshSpeed();
    }

    void PlaySad(bool isLoop, Action? complete = null) => Play(_roleItem.SadClip, isLoop, complete);

    void React(string clip)
    {
        // The way back to work checks _isGameEnd again, so a reaction that finishes after the end
        // does not replace the final clip.
        if (!_isGameEnd) Play(clip, isLoop: false, PlayWorkAnimation);
    }

    /// <summary>
    /// While the Work clip plays, the speed is the flow rate held between 0.5 and 2: a rate of 3
    /// plays at 2, a rate of 0.1 at 0.5.
    /// </summary>
    void RefreshSpeed()
    {
        if (!_roleItem.IsPause) _roleItem.SetTimeScale(TimeScale);
    }

    /// <summary>The chef cooks as fast as its tables, as far as that can be looked at.</summary>
    float TimeScale =>
        _isGameEnd || !_isPlayingWorkAnimation || Buffs is not { } buffs ? 1 : Math.Clamp(buffs.CookerTimerFlowRate, 0.5f, 2);

    /// <summary>
    /// The opponent's buffs are those of the robot; where there is none, the result is null and
    /// TimeScale falls back to 1.
    /// </summary>
    BuffStatusController? Buffs => IsPlayer ? Level?.BuffStatusController : LevelManagerWithRobot.Instance?.Robot?.BuffStatusController;

    void SetPaused(bool isPause) => _roleItem.SetPauseStatue(isPause, TimeScale);

    void MoveOnInPauses() => _roleItem.Clock = Clock.Game;

    void OnFreezeChanged(bool isFreeze)
    {
        if (!_isGameEnd) SetPaused(isFreeze);
    }

    void OnShowGameResultWindow(bool isWin)
    {
        // Set first, so that TimeScale already gives 1 when SetPaused lifts a freeze for the final
        // clip.
        _isGameEnd = true;
        SetPaused(false);
        MoveOnInPauses();
        // isWin is the player's result. The opponent's chef is glad when both are false: the
        // player lost and this is not the player.
        if (isWin == IsPlayer) Play("Veryhappy", isLoop: true);
        else PlaySad(isLoop: true);
    }

    void OnGuide(int id)
    {
        if (id == ChefsShowGuide) PlayWorkAnimation();
        else if (id == OpponentDarkGuide) _lightStatusCtrl.Page = Dark;
    }

    void OnDisplayCardEffectEnd(bool isOwn, bool isAttack)
    {
        // An attack of its own brings nothing here, because the chef has already cheered at
        // EndDisplayCardEffectBlackCurtain. The other side's card matters only if it is an attack.
        if (isOwn && !isAttack) React("Happy");
        else if (!isOwn && isAttack && !_isGameEnd) PlaySad(isLoop: false, PlayWorkAnimation);
    }

    /// <summary>
    /// An id that the configuration does not know gives null and so counts as no attack.
    /// </summary>
    static bool IsAttack(int cardId) => GameConfig.Current.Get<CardConfig>().QueryById(cardId)?.CardType == CardType.DeBuff;
}
