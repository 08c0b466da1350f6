/*
 * Runs the result screen of a won level. Initialize reads the reward data and the star counts,
 * builds the hidden reward items and loads stars, confetti, piggy bank and chef panels; the show
 * relies on what it has set. DoShowAnimation fades the stars in, and OnShown starts PlayAnimation,
 * which plays the new stars, then the rewards, then the piggy bank, and at the end brings in the
 * buttons. _starsBefore and _stars decide how much of that happens: they name the star clip, drive
 * the sounds and set how many icons fly to the gold and gem items.
 */
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>The end of a won level: stars fill one after another, then what they brought counts up. All of it was booked before.</summary>
public abstract class GameWinWindowBase : UIWindowView, IClosableWindow
{
    const string Confetti = "Assets/Game/Effect/Prefab/GameWin/Confetti.prefab";
    const float StarSoundInterval = 0.266f;
    const float LastStarDelay = 0.35f;
    const string StarFlash = "Assets/Game/Effect/Prefab/IconFly/Effect_UI_Appear_Trophy.prefab";
    const string GoldTail = "Assets/Game/Effect/Prefab/IconFly/Effect_UI_Tuowei_Trophy.prefab";
    const string GemTail = "Assets/Game/Effect/Prefab/IconFly/Effect_UI_Tuowei_Diamond.prefab";
    const float FlashScale = 45, TailScale = 130;
    const float FlightSize = 120;
    /// <summary>
    /// FlightsTime matches an icon's own pop and flight, 0.15 + 0.6 s in FlyIconFromStarToItem;
    /// change them together, or the count no longer starts about when the first icon lands.
    /// SecondIcon must stay below StarInterval, since it is taken out of it.
    /// </summary>
    const float StarInterval = 0.15f, SecondIcon = 0.05f, FlightsTime = 0.75f, BeforeGoldFlies = 0.1f;

    [Child("CompRewardContent/ListReward")] readonly List _listReward = null!;
    [Child] readonly UIComponent _compButtonContent = null!;
    [Child("CompButtonContent/BtnNext")] readonly Button _btnNext = null!;
    [Child("CompButtonContent/BtnReplay")] readonly Button _btnReplay = null!;
    [Child] readonly Graph _graphStar = null!;
    [Child] readonly Graph _graphConfetti = null!;
    [Child] readonly CompPiggyBank _compPiggyBank = null!;
    [Child] readonly UIComponent _compTop = null!;
    [Child] readonly Controller _detail = null!;

    readonly List<CompRewardItem> _rewardItems = [];
    GameResultWindowData _windowData = new();
    /// <summary>
    /// Null on a special-rule level, or when the prefab or its animator is not found; the star clip
    /// and the flights are then skipped and the rewards still count up.
    /// </summary>
    SkeletalAnimator? _starAnimator;

    /// <summary>Where the stars stand, from their middle.</summary>
    static readonly Vector2[] StarPlaces = [new(-215, 22), new(8, -10), new(225, 17)];

    int _stars, _starsBefore;
    bool _isPlayingAnimation;

    /// <summary>
    /// A replay that scores less than before gives 0, not a negative count: 1 star now against 3
    /// before means no star clip, no star sounds and no flying icons.
    /// </summary>
    int NewStars => Math.Max(0, _stars - _starsBefore);

    public override async Task Initialize<T>(T data)
    {
        _windowData = DataAs<GameResultWindowData>(data) ?? new();
        (_stars, _starsBefore) = (LevelManager.Instance?.LevelScore ?? 0, LevelManager.Instance?.HistoryLevelScore ?? 0);
        _detail.Page = ResultParts.DetailPage;
        _compButtonContent.Visible = false;
        _btnNext.Click.Add(OnNextButtonClick);
        _btnReplay.Click.Add(PreparationWindow.OpenAgain);
        InitializeReward();
        CheckReplayEnable();
        // The smaller count is the starting picture. From 1 to 3 stars it is idle1, and Show_1_3
        // fills the rest; with 3 before and 1 now it is idle1 and stays so.
        _starAnimator = await ResultParts.CreateStar(_graphStar, Math.Min(_starsBefore, _stars));
        await UiToolkitUtils.CreateObjectToGraph(Confetti, _graphConfetti);
        await _compPiggyBank.Initialize();
        await InitializePlayers();
    }

    /// <summary>Fills the panel of each chef.</summary>
    protected abstract Task InitializePlayers();

    /// <summary>Trophies and gold side by side, gems across below them.</summary>
    void InitializeReward()
    {
        _listReward.ReturnAll();
        _rewardItems.Clear();
        if (_windowData.Exp > 0) Add().SetExp(_windowData.Exp);
        if (_windowData.Gold > 0) Add().SetData(SharedConsts.CoinId, _windowData.Gold, RewardType.Gold);
        if (_windowData.Gem > 0) Add().SetData(SharedConsts.GemId, _windowData.Gem, RewardType.Gem);
        // With three items the last has a row to itself, so it takes two columns and the gap
        // between them: width 200 and gap 10 give 410.
        if (_rewardItems.Count > 1 && _rewardItems.Count % 2 == 1) _rewardItems[^1].Width = _rewardItems[^1].Width * 2 + _listReward.Gap.X;
        // a single row stands in the middle
        if (_rewardItems.Count is 1 or 2) _listReward.Y = (_listReward.Height - _rewardItems[0].Height) / 2;
        _listReward.LayOut();
        // Hidden only after LayOut has placed them. ShowReward reads Visible to tell which items
        // still have to be brought in.
        foreach (var item in _rewardItems) item.Visible = false;

        CompRewardItem Add()
        {
            var item = (CompRewardItem)_listReward.AddItem()!;
            _rewardItems.Add(item);
            return item;
        }
    }

    /// <summary>Special and novice levels are played once.</summary>
    void CheckReplayEnable()
    {
        if (!LevelInfo.Current.IsSpecialRuleLevel && GameSave.Current.Get<GuideProfile>().IsPassedNoviceLevel) return;
        _btnReplay.Visible = false;
        _btnNext.X = (Width - _btnNext.Width) / 2;
    }

    public override void DoShowAnimation()
    {
        base.DoShowAnimation();
        _starAnimator?.DoSkeletonAlpha(1, ResultParts.FadeTime);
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
            // Lives as long as the try block, so the clock's Scale is back at 1 before the finally
            // block fades the buttons in.
            using var hurry = new Hurry(this);
            await Wait(0.1f);
            await PlayStarAnimation();
            await ShowReward();
            await _compPiggyBank.Show(LevelInfo.Current.Diff, _stars);
        }
        finally
        {
            if (!IsDisposed) await ShowButtonContent();   // nobody may be left without a way on
            // Cleared only once the buttons have faded in; until then CloseWindow does nothing, so
            // the show can't be cut short by it.
            _isPlayingAnimation = false;
        }
    }

    async Task PlayStarAnimation()
    {
        if (_starAnimator is not { } stars || NewStars == 0) return;
        await Wait(0.3f);
        // The clip name holds both counts, Show_0_2 for instance, and the clip hands over to the
        // looping idle of the new count. The sounds run beside it, and the wait adds 0.2 s to its
        // length before the rewards start.
        var clip = $"Show_{_starsBefore}_{_stars}";
        stars.PlaySkeletalClip(clip, isLoop: false, $"idle{_stars}", isNextLoop: true);
        Start(PlayStarSound);
        await Wait(stars.GetAnimationTime(clip) + 0.2f);
    }

    async Task PlayStarSound()
    {
        if (_starsBefore == 2) await Wait(LastStarDelay);
        for (var star = _starsBefore + 1; star <= _stars; star++)
        {
            SEManager.Instance.Play(
                star switch { 1 => SoundEffect.GameResultStar1, 2 => SoundEffect.GameResultStar2, _ => SoundEffect.GameResultStar3 });
            await Wait(StarSoundInterval);
        }
    }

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

    /// <summary>
    /// Runs on Clock.Game, the clock whose Scale Hurry raises to 6 on a tap, so the pauses of the
    /// show shorten with it.
    /// </summary>
    Task Wait(float seconds) => Clock.Game.Delay(seconds, this).AsTask();

    async Task ShowReward()
    {
        if (_rewardItems.Count == 0) return;
        var (gold, gem) = (ItemOf(RewardType.Gold), ItemOf(RewardType.Gem));
        foreach (var item in _rewardItems)
        {
            // Gold stands before gem in the list, so when stars brought gold too, ShowGoldAndGem
            // deals with both in gold's turn. An item that is visible by its own turn takes the
            // plain PlayAnimation.
            if (item.Visible) await item.PlayAnimation();
            else if (item == gold && gem != null && _windowData.StarGold != 0) await ShowGoldAndGem(gold, gem);
            else if (item == gold) await ShowWithStars(gold, _windowData.Gold - _windowData.StarGold, _windowData.StarGold > 0);
            else if (item == gem) await ShowWithStars(gem, 0, isFromStars: true);
            else await item.PlayAnimation();
        }
        await Wait(0.3f);
    }

    CompRewardItem? ItemOf(RewardType type) => _rewardItems.FindLast(item => item.RewardType == type);

    /// <summary>
    /// Gold first counts up to what did not come from stars: 120 with 20 from stars stops at 100,
    /// and goes on to 120 after the flights. That last count is not awaited, so gem starts
    /// SecondIcon later, the same gap by which its icons left behind gold's.
    /// </summary>
    async Task ShowGoldAndGem(CompRewardItem gold, CompRewardItem gem)
    {
        await gold.PlayShowAnimation();
        await gold.PlayTextChangeAnimation(_windowData.Gold - _windowData.StarGold);
        await gem.PlayShowAnimation();
        await FlyIconFromStarsToItems(gold, gem);
        Start(() => gold.PlayTextChangeAnimation(_windowData.Gold));
        await Wait(SecondIcon);
        await gem.PlayTextChangeAnimation(_windowData.Gem);
    }

    async Task ShowWithStars(CompRewardItem item, int before, bool isFromStars)
    {
        await item.PlayShowAnimation();
        await item.PlayTextChangeAnimation(before);
        if (isFromStars)
        {
            if (item.RewardType == RewardType.Gold) await Wait(BeforeGoldFlies);
            await FlyIconFromStarsToItems(item, null);
        }
        await item.PlayTextChangeAnimation(item.RewardCount);
    }

    /// <summary>One icon leaves each new star for each item. The last ones are still on their way when it ends.</summary>
    async Task FlyIconFromStarsToItems(CompRewardItem first, CompRewardItem? second)
    {
        if (_starAnimator == null || NewStars == 0) return;
        for (var star = _starsBefore; star < _stars; star++)
        {
            var place = _graphStar.ToRoot(StarPlaces[star]);
            Start(() => FlashStar(place));
            Start(() => FlyIconFromStarToItem(first, place));
            if (second != null)
            {
                await Wait(SecondIcon);
                Start(() => FlyIconFromStarToItem(second, place));
            }
            await Wait(StarInterval - (second == null ? 0 : SecondIcon));
        }
        // The loop takes 0.15 s a star and this wait fills up to 0.75 s in all, whatever the
        // number of stars: with 3 it is 0.45 + 0.3.
        await Wait(FlightsTime - StarInterval * NewStars);
    }

    async Task FlashStar(Vector2 place)
    {
        var holder = _compTop.Add(new Graph { Position = _compTop.FromRoot(place) });
        await UiToolkitUtils.CreateObjectToGraph(StarFlash, holder, FlashScale);
        await Wait(1);
        holder.Dispose();
    }

    async Task FlyIconFromStarToItem(CompRewardItem item, Vector2 star)
    {
        const float PopTime = 0.15f, FlyTime = 0.6f, EndScale = 1.6f;
        var isGold = item.RewardType == RewardType.Gold;
        if (Game.Current.Packages.Create("CommonUIPackage", "CompIconFlyItem") is not { } body) return;
        _compTop.Add(body);
        body.Size = new(FlightSize);
        var start = star + new Vector2(isGold ? -46 : 46, -30);
        var flight = new FlyingThing(body) { Place = start };
        var icon = body.Child<CommonRewardIconItem>("CompRewardIcon")!;
        icon.SetData(item.LoaderIcon.Url, -1, "");
        icon.Size = body.Size;
        await Tween.Value(0f, 1, PopTime, scale => icon.Scale = new(scale)).SetEase(Ease.BackOut).SetTarget(icon);
        var tail = await UiToolkitUtils.CreateObjectToGraph(
            isGold ? GoldTail : GemTail, body.Child<Graph>("GraphBelowTheIcon")!, TailScale);
        if (tail != null) flight.LeaveBehind(tail, TailScale);
        _ = Tween.Value(1, EndScale, FlyTime, scale => icon.Scale = new(scale)).SetEase(Ease.SineIn).SetTarget(icon);
        // Looked up after the pop and the loading of the tail, so the icon heads for where the
        // item's picture stands at that moment.
        var target = UiToolkitUtils.GetRootPosition(item.LoaderIcon);
        var middle = (start + target) / 2 + new Vector2(150, 0);
        await SplineUtils.TweenPath([new(start, 0), new(middle, 0), new(target, 0)], FlyTime, Ease.SineIn, place => flight.Place = place)
            .SetTarget(body);
        foreach (var particles in tail?.GetAll<Particles>() ?? []) particles.Stop();
        icon.Visible = false;
        item.PlayIconAnimation();
    }
}
