/*
 * Runs the result screen of a level won by a single player. Initialize takes the reward data and
 * star counts, lays out hidden reward items and loads stars, confetti, score details and the
 * player's panel. DoShowAnimation then fades the stars in and shows the player's figure, and
 * OnShown starts PlayAnimation, which awaits the star clip, ShowReward and the buttons in turn.
 * CloseWindow is ignored while that show runs. Leaving goes through one scene event, for the next
 * button as for closing.
 */
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>The end of a won level: stars fill one after another, then what they brought counts up. All of it was booked before.</summary>
public sealed partial class GameWinWithSinglePlayerWindow : UIWindowView, IClosableWindow
{
    const string Confetti = "Assets/Game/Effect/Prefab/GameWin/Confetti.prefab";
    const float StarSoundInterval = 0.266f;
    const float LastStarDelay = 0.35f;

    [Child("CompGameInfoContent")] readonly CompPlayerGameInfoContent _playerGameInfo = null!;
    [Child] readonly CompScoreDetailContent _compScoreDetailContent = null!;
    [Child("CompRewardContent/ListReward")] readonly List _listReward = null!;
    [Child] readonly UIComponent _compButtonContent = null!;
    [Child("CompButtonContent/BtnNext")] readonly Button _btnNext = null!;
    [Child("CompButtonContent/BtnReplay")] readonly Button _btnReplay = null!;
    [Child] readonly Graph _graphStar = null!;
    [Child] readonly Graph _graphConfetti = null!;
    [Child] readonly UIComponent _compTop = null!;
    [Child] readonly Controller _detail = null!;

    readonly List<CompRewardItem> _rewardItems = [];
    GameResultWindowData _windowData = new();
    SkeletalAnimator? _starAnimator;
    int _stars, _starsBefore;
    bool _isPlayingAnimation;

    int NewStars => Math.Max(0, _stars - _starsBefore);

    public override async Task Initialize<T>(T data)
    {
        // Null or data of another type gives a fresh GameResultWindowData, so the later steps need
        // no null check.
        _windowData = data as GameResultWindowData ?? new();
        (_stars, _starsBefore) = (LevelManager.Instance?.LevelScore ?? 0, LevelManager.Instance?.HistoryLevelScore ?? 0);
        _detail.Page = ResultParts.DetailPage;
        _compButtonContent.Visible = false;
        _btnNext.Click.Add(OnNextButtonClick);
        _btnReplay.Click.Add(PreparationWindow.OpenAgain);
        InitializeReward();
        CheckReplayEnable();
        // Min keeps the picture right after a worse replay: 3 stars before and 1 now starts at
        // idle1 and stays there.
        _starAnimator = await ResultParts.CreateStar(_graphStar, Math.Min(_starsBefore, _stars));
        await UiToolkitUtils.CreateObjectToGraph(Confetti, _graphConfetti);
        _compScoreDetailContent.Initialize();
        await _playerGameInfo.Initialize();
    }

    /// <summary>Trophies and gold side by side, gems across below them.</summary>
    void InitializeReward()
    {
        _listReward.ReturnAll();
        _rewardItems.Clear();
        // An amount of 0 adds no item, and the order here is the order in which ShowReward plays
        // them.
        if (_windowData.Exp > 0) Add().SetExp(_windowData.Exp);
        if (_windowData.Gold > 0) Add().SetData(SharedConsts.CoinId, _windowData.Gold, RewardType.Gold);
        if (_windowData.Gem > 0) Add().SetData(SharedConsts.GemId, _windowData.Gem, RewardType.Gem);
        if (_rewardItems.Count > 1 && _rewardItems.Count % 2 == 1) _rewardItems[^1].Width = _rewardItems[^1].Width * 2 + _listReward.Gap.X;
        // a single row stands in the middle
        if (_rewardItems.Count is 1 or 2) _listReward.Y = (_listReward.Height - _rewardItems[0].Height) / 2;
        _listReward.LayOut();
        foreach (var item in _rewardItems) item.Visible = false;

        CompRewardItem Add()
        {
            var item = (CompRewardItem)_listReward.AddItem()!;
            _rewardItems.Add(item);
            return item;
        }
    }

    /// <summary>A special level is played once.</summary>
    void CheckReplayEnable()
    {
        if (!LevelInfo.Current.IsSpecialRuleLevel) return;
        _btnReplay.Visible = false;
        // With the replay button gone, the next button is centred by the window's width: 1080 and
        // a 300 wide button give 390.
        _btnNext.X = (Width - _btnNext.Width) / 2;
    }

    public override void DoShowAnimation()
    {
        base.DoShowAnimation();
        _starAnimator?.DoSkeletonAlpha(1, ResultParts.FadeTime);
        _playerGameInfo.ShowRoleSpine();
    }

    public override void OnShown()
    {
        base.OnShown();
        Start(PlayAnimation);
    }

    async Task PlayAnimation()
    {
        _isPlayingAnimation = true;
        try
        {
            await Wait(0.1f);
            await PlayStarAnimation();
            await ShowReward();
        }
        finally
        {
            // Runs after a step that threw as well as after a full show; a disposed window has no
            // buttons left to fade in.
            if (!IsDisposed) await ShowButtonContent();   // nobody may be left without a way on
            _isPlayingAnimation = false;
        }
    }

    async Task PlayStarAnimation()
    {
        if (_starAnimator is not { } stars || NewStars == 0) return;
        await Wait(0.3f);
        var clip = $"Show_{_starsBefore}_{_stars}";
        stars.PlaySkeletalClip(clip, isLoop: false, $"idle{_stars}", isNextLoop: true);
        Start(PlayStarSound);
        await Wait(stars.GetAnimationTime(clip) + 0.2f);
    }

    async Task PlayStarSound()
    {
        // With two stars before, the first sound is the third star's, and it is held back 0.35 s
        // to go with its clip. Otherwise the first comes at once: from 0 to 3 stars they play at
        // 0, 0.266 and 0.532 s.
        if (_starsBefore == 2) await Wait(LastStarDelay);
        for (var star = _starsBefore + 1; star <= _stars; star++)
        {
            SEManager.Instance.Play(
                star switch { 1 => SoundEffect.GameResultStar1, 2 => SoundEffect.GameResultStar2, _ => SoundEffect.GameResultStar3 });
            await Wait(StarSoundInterval);
        }
    }

    /// <summary>
    /// Alpha goes to 0 in the same step that makes the buttons visible, so they don't flash up. The
    /// wait lasts as long as the fade, so PlayAnimation ends with the buttons fully in.
    /// </summary>
    Task ShowButtonContent()
    {
        (_compButtonContent.Alpha, _compButtonContent.Visible) = (0, true);
        Tween.Value(0f, 1, ResultParts.FadeTime, alpha => _compButtonContent.Alpha = alpha).SetTarget(_compButtonContent);
        return Wait(ResultParts.FadeTime);
    }

    static void OnNextButtonClick() => SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameMain);

    public void CloseWindow()
    {
        if (!_isPlayingAnimation) OnNextButtonClick();
    }

    Task Wait(float seconds) => Clock.Game.Delay(seconds, this).AsTask();
}
