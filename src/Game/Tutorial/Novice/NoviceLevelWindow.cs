/*
 * Leads a new player along a scrolling path of novice levels. Initialize reads the saved progress
 * and prepares path, play button and skip button; OnShown then starts CheckGuide, which picks the
 * step from NoviceLevel. Steps one to three put their level into LevelInfo through NoviceLevels
 * before the play button becomes active, and the fourth ends the tutorial. MarkShown saves the
 * furthest step shown, so a reopened window can tell a fresh win from a retry. The fourth step and
 * the skip button both end in FTUEGuideEnd.
 */
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Player.Profile;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;

namespace Torvik.Quenbar.Tutorial;

/// <summary>
/// Stands in the street's place until a new player has beaten the boss. All that it does follows from the levels won and the
/// steps shown, and each step goes on also without its guide: the game may be closed at any moment.
/// </summary>
public sealed class NoviceLevelWindow : UIWindowView, IClosableWindow
{
    const int Last = GuideProfile.MaxNoviceLevel;
    const int AboveAllWindows = 999;
    const float PlayButtonDrop = 400;

    [Child] readonly List _scroll = null!;
    [Child("Scroll/Path")] readonly NoviceLevelPath _path = null!;
    [Child] readonly BtnNoviceLevelPlay _btnPlay = null!;
    [Child] readonly Button _btnSkip = null!;
    [Child] readonly RichText _textPrivacyPolicy = null!;

    GuideProfile _guideProfile = null!;
    /// <summary>
    /// True after a fresh win: NoviceLevel 1 with step 1 shown gives 1 &gt;= 1. Once step 2 has
    /// been shown, 1 &gt;= 2 fails and a reopened window stays still.
    /// </summary>
    bool _needShowEnterAnimation;
    bool _hideSkipButton;

    static PlayerBehaviorProfile Behavior => GameSave.Current.Get<PlayerBehaviorProfile>();

    public override async Task Initialize<T>(T data)
    {
        _guideProfile = GameSave.Current.Get<GuideProfile>();
        // Only group "A" of the experiment gets the skip button; a missing or different answer
        // hides it.
        _hideSkipButton = Behavior.GetRemoteExperiment("SkipFTUE") != "A";
        _needShowEnterAnimation = _guideProfile.IsPassedLastNoviceLevel || _guideProfile.NoviceLevel >= _guideProfile.ShowedNoviceLevel;
        _textPrivacyPolicy.Visible = !Behavior.AgreePrivacyPolicy;
        _textPrivacyPolicy.LinkClicked += OpenLegalText;
        _btnSkip.Click.Add(SkipFTUE);
        _btnSkip.SortingOrder = AboveAllWindows;
        Container.Adopt(_btnSkip);
        ShowSkipButton();
        _btnPlay.Init(active: false);   // until the step has chosen its level
        _btnPlay.Click.Add(OnBtnPlayClick);
        _btnPlay.Visible = !_guideProfile.IsPassedLastNoviceLevel;
        await _path.Init(_needShowEnterAnimation);
        _scroll.LayOut();
        // When the enter animation is due, the path opens one level back. On the very first visit
        // that would be 0 - 1 = -1, so this case is taken out and starts at the far end.
        if (_guideProfile is { NoviceLevel: 0, ShowedNoviceLevel: 0 }) _path.ScrollTo(Last);
        else _path.ScrollTo(_guideProfile.NoviceLevel - (_needShowEnterAnimation ? 1 : 0));
    }

    public override void OnShown()
    {
        base.OnShown();
        Start(CheckGuide);
    }

    /// <summary>
    /// The back key calls this on the top window; being empty, it keeps the player in the tutorial.
    /// </summary>
    public void CloseWindow() { }

    async Task CheckGuide()
    {
        // behind the loading screen nobody would see it, and what the start has to tell comes first
        await Clock.Game.Until(() => !Game.Current.Get<SceneSwitch>().IsRunning && UISystem.GetTopWindow() == this, this);
        // The very first visit also has the flag set (0 >= 0), but there is no won level to
        // animate from.
        if (_guideProfile.NoviceLevel > 0 && _needShowEnterAnimation) await _path.ShowEnterAnimation();
        if (_guideProfile.IsPassedNoviceLevel) return;   // skipped meanwhile
        if (_guideProfile.NoviceLevel == 0) ShowStep1Guide();
        else if (_guideProfile.NoviceLevel == 1) ShowStep2Guide();
        else if (_guideProfile.NoviceLevel == 2) ShowStep3Guide();
        else ShowStep4Guide();
        await Clock.Game.Until(() => !GuideManager.Instance.IsInGuide, this);
        // Before the boss the hand waits until a name is chosen, because character and name
        // windows come first. With Last at 3, NoviceLevel 0 and 1 pass by the first test, 2 needs
        // the second.
        if (_guideProfile.NoviceLevel + 1 < Last || _guideProfile.IsCompleted(GuideIds.ChooseName))
            _btnPlay.ChangeHandVisible(_btnPlay.Enabled);
    }

    /// <returns>False when no guide has begun; the follow-up is then never called.</returns>
    static bool OfferGuide(string step, Action? followUp = null)
    {
        GuideManager.Instance.CheckGuideTrigger(
            TriggerGuideType.FirstInPanel, new List<string> { nameof(NoviceLevelWindow), step }, followUp);
        return GuideManager.Instance.IsInGuide;
    }

    /// <summary>
    /// With a guide, the button waits hidden and lowered while the path shows its far end, and
    /// ShowStep1AfterGuide brings everything back. Without one, the path stands at the start and
    /// the level is offered at once.
    /// </summary>
    void ShowStep1Guide()
    {
        NoviceLevels.SetLevelInfo(1);
        if (OfferGuide("Step1", () => Start(ShowStep1AfterGuide)))
        {
            _btnPlay.Visible = false;
            _textPrivacyPolicy.Visible = false;   // the host would stand on half of it
            _btnPlay.Shift = new(0, PlayButtonDrop);
            _path.ScrollTo(Last);
            return;
        }
        _path.ScrollTo(0);
        Start(_path.ShowAllLevelBtnTitle);
        OfferAgain(step: 1);
    }

    async Task ShowStep1AfterGuide()
    {
        // Holds touches back until the method ends, so nobody presses play while the path is still
        // gliding.
        using var block = UITouchController.Block(this);
        MarkShown(1);
        _btnPlay.Visible = true;
        // Not awaited: the button rises alongside the glide, and the policy text returns only when
        // the button has left its place.
        _ = Tween.Value(_btnPlay.Shift, Vector2.Zero, 0.2f, shift => _btnPlay.Shift = shift)
            .SetDelay(0.8f)
            .SetTarget(_btnPlay)
            .OnComplete(() => _textPrivacyPolicy.Visible = !Behavior.AgreePrivacyPolicy);
        await _path.GlideTo(0, 1, Ease.SineIn);
        _btnPlay.ChangeStatusWithAnimation(active: true, showHand: true);
        Start(_path.ShowAllLevelBtnTitle);
    }

    void ShowStep2Guide()
    {
        NoviceLevels.SetLevelInfo(2);
        // The step counts as shown only when the guide has ended. No hand is asked for here, since
        // CheckGuide shows it after the guide.
        if (OfferGuide("Step2", () => MarkShown(2))) _btnPlay.ChangeStatusWithAnimation(active: true, showHand: false);
        else OfferAgain(step: 2);
    }

    void ShowStep3Guide()
    {
        NoviceLevels.SetLevelInfo(Last);
        // Marked before the guide, unlike step 2; whether the choices are still to be made is told
        // by ChooseName, not by this mark.
        MarkShown(Last);
        if (OfferGuide("Step3", ChoseCharacter)) _btnPlay.ChangeStatusWithAnimation(active: true, showHand: false);
        else if (_guideProfile.IsCompleted(GuideIds.ChooseName)) OfferAgain(Last);
        else ChoseCharacter();   // the game was closed before the choice
    }

    /// <summary>The level was lost or left, or the game was closed.</summary>
    void OfferAgain(int step)
    {
        MarkShown(step);
        // The argument is evaluated first, so the failure guide gets its chance before the button
        // changes, and the hand appears only if no guide runs.
        _btnPlay.ChangeStatusWithAnimation(active: true, showHand: !OfferGuide("NoviceLevelFailed"));
    }

    /// <summary>
    /// First link of a chain in which each window's close callback opens the next: character, name
    /// guide, name, then the play button. The skip button is hidden while a window is open, as its
    /// sorting order would put it on top.
    /// </summary>
    void ChoseCharacter()
    {
        _btnSkip.Visible = false;
        UIWindowHelper.Open(nameof(QuickChoseCharacterWindow), new QuickChoseCharacterWindowData { CloseCallBack = AskForName });
    }

    void AskForName()
    {
        ShowSkipButton();
        if (!OfferGuide("Step3_2", ChoseName)) ChoseName();
    }

    void ChoseName()
    {
        _btnSkip.Visible = false;
        UIWindowHelper.Open(nameof(QuickModifyNameWindow), new QuickModifyNameWindowData { IsGuide = true, CloseCallBack = OnNamed });

        void OnNamed()
        {
            GameSave.Current.StoreSoon();
            _btnPlay.ChangeStatusWithAnimation(active: true, showHand: true);
            ShowSkipButton();
        }
    }

    void ShowStep4Guide()
    {
        if (!OfferGuide("Step4", FTUEGuideEnd)) FTUEGuideEnd();
    }

    /// <summary>Whichever way leads here, the player has the trophies of the path.</summary>
    void FTUEGuideEnd()
    {
        GameSave.Current.Get<PlayerGrowthProfile>().SetExp(FirstItems.Trophies);
        MarkShown(Last + 1);
        LevelInfo.Current.GameResult = GameResult.Normal;   // the street must not take the boss level for the first real one
        _btnSkip.Visible = false;
        GuideEventDefine.FTUEGuideEnd.SendEventMessage(CloseImmediately);
    }

    /// <summary>
    /// Never goes back: offering step 1 after step 3 was shown keeps 3. It writes the whole
    /// profile, so a NoviceLevel changed just before is saved too.
    /// </summary>
    void MarkShown(int step)
    {
        _guideProfile.ShowedNoviceLevel = Math.Max(_guideProfile.ShowedNoviceLevel, step);
        _guideProfile.SaveToFile();
    }

    void OnBtnPlayClick()
    {
        // The first press on play counts as consent to the privacy policy, which is why its text
        // is shown until then.
        if (_guideProfile.NoviceLevel == 0)
        {
            Behavior.AgreePrivacyPolicy = true;
            Behavior.SaveToFile();
        }
        // With Last at 3, the first two levels start directly, while the boss level goes through
        // the preparation window.
        if (_guideProfile.NoviceLevel + 1 < Last)
        {
            SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameGameScene);
            return;
        }
        _btnSkip.Visible = false;
        PreparationWindow.Open();
    }

    static void OpenLegalText(string link)
    {
        if (link is not ("PrivacyPolicy" or "TermsOfService")) return;
        var type = link == "PrivacyPolicy" ? EWebType.EWT_PrivacyPolicy : EWebType.EWT_TermsOfService;
        UIWindowHelper.Open(nameof(PrivacyPolicyWindow), new PrivacyPolicyWindowData(type));
    }

    void ShowSkipButton() => _btnSkip.Visible = !_hideSkipButton && !_guideProfile.IsPassedNoviceLevel;

    /// <summary>
    /// The quit answer runs LeaveTraining right after closing begins, whereas ShowSkipButton comes
    /// when the window has shrunk away. The button's visibility is therefore judged by the progress
    /// left after the answer.
    /// </summary>
    void SkipFTUE() => Start(async () =>
    {
        var question = await UISystem.Open<CommonTipsWindow, CommonTipsWindowData>(new()
        {
            Tips = Game.Current.Localise("LEAVE_TRAINING_TIPS"),
            ShowConfirmButton = true,
            ConfirmButtonTitle = Game.Current.Localise("LEAVE_TRAINING_STAY"),
            ShowQuitButton = true,
            QuitButtonTitle = Game.Current.Localise("LEAVE_TRAINING_LEAVE"),
            ReverseTwoButton = true,
            TipsFixPosY = -40,
            ButtonFixPosY = -40,
            CloseCallback = ShowSkipButton,
            QuitCallback = LeaveTraining,
        });
        _btnSkip.Visible = false;
        question.AlwaysOnTop = true;
    });

    void LeaveTraining()
    {
        // Must precede FTUEGuideEnd, which raises ShowedNoviceLevel to Last + 1 and would hide how
        // far the player really came.
        GuideEventDefine.GuideComplete.SendEventMessage(_guideProfile.ShowedNoviceLevel, isSkip: true);
        // Also stops a CheckGuide that is still waiting for its animation; FTUEGuideEnd saves the
        // value through MarkShown.
        _guideProfile.NoviceLevel = Last + 1;
        GameSave.Current.Get<PersistenceProfile>().GetCard(FirstItems.FoodTrucksCard, FirstItems.Count, force: true);
        var player = GameSave.Current.Get<PlayerProfile>();
        player.SetRoleId(player.RoleId);
        player.SetAvatarId(player.AvatarId);
        if (player.PlayerName.Length == 0) player.SetPlayerName(ModifyNameController.GetRandomName());
        GuideEventDefine.FTUEGuideSkipped.SendEventMessage();
        FTUEGuideEnd();
    }

    protected override void OnDispose()
    {
        base.OnDispose();
        _btnSkip?.Dispose();   // it stands on the stage itself
    }
}
