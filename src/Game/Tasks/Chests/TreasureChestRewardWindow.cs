/*
 * Plays the opening of one chest and lists what came out of it. Initialize takes the data and
 * loads the chest figure, and the first OnShown starts ShowRewards, which runs ShowReward for one
 * reward after another and ends with ShowTotalReward. The tap handler talks to that running
 * sequence only through two flags: _isSkipped cuts it short, and _showEnd, set at its very end,
 * lets a tap close the window.
 */
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tasks;

/// <summary>
/// Without data the window uses these defaults, and with an empty reward list ShowRewards passes
/// straight from the landing to the total view.
/// </summary>
public sealed class TreasureChestRewardWindowData
{
    public ChestQuality ChestQuality = ChestQuality.Gold;
    public ChestType ChestType = ChestType.Card;

    /// <summary>They have been granted already.</summary>
    public List<RewardItem> Rewards = [];

    /// <summary>Called when the window closes.</summary>
    public Action? CallBack;
}

/// <summary>A chest opens: its rewards come out one by one and are then shown together. A tap skips to that.</summary>
public sealed class TreasureChestRewardWindow : UIWindowView, IClosableWindow
{
    const string Info = "PanelRoot/RewardInfo/";
    const string Pictures = "ui://TreasureChestPackage/";
    const float ChestScale = 1.5f;
    const float LandingTime = 0.4f;
    const float CountTime = 0.2f;
    const float LookTime = 1;
    const float PopTime = 0.2f;
    const float PopScale = 1.2f;
    /// <summary>
    /// Tiles with index 0 to 2 go to the first list and the rest to the second, so five rewards
    /// split into three and two.
    /// </summary>
    const int FirstRow = 3;
    const int PlainCardBack = 3;

    [Child("PanelRoot/ChestRoot")] readonly Graph _chestRoot = null!;
    [Child("PanelRoot/RewardList1")] readonly List _rewardList1 = null!;
    [Child("PanelRoot/RewardList2")] readonly List _rewardList2 = null!;
    [Child("PanelRoot/TransLoader")] readonly Loader _transLoader = null!;
    [Child("PanelRoot/TextTapToClose")] readonly Text _textTapToClose = null!;
    [Child("PanelRoot/ShowReward")] readonly Transition _showReward = null!;
    [Child("PanelRoot/HideReward")] readonly Transition _hideReward = null!;
    [Child("PanelRoot/ShowTotalReward")] readonly Transition _showTotalReward = null!;
    [Child(Info + "Loader")] readonly Loader _loader = null!;
    [Child(Info + "TextName")] readonly Text _textName = null!;
    [Child(Info + "TextType")] readonly Text _textType = null!;
    [Child(Info + "TextDes")] readonly Text _textDes = null!;
    [Child(Info + "TextCount")] readonly Text _textCount = null!;
    [Child(Info + "TextOwnCount")] readonly Text _textOwnCount = null!;
    [Child(Info + "Stock")] readonly Controller _stock = null!;
    [Child] readonly Button _btnTouchPad = null!;

    TreasureChestRewardWindowData _data = null!;
    ChestFigure _chest = null!;
    /// <summary>
    /// Keeps a repeated OnShown from starting the sequence a second time.
    /// </summary>
    bool _hasBegun;
    bool _isSkipped;
    bool _showEnd;

    public override async Task Initialize<T>(T data)
    {
        _data = DataAs<TreasureChestRewardWindowData>(data) ?? new();
        // A tap during the sequence only sets the flag; closing needs _showEnd, so impatient taps
        // can't close the window before the total is complete.
        _btnTouchPad.Click.Add(() =>
        {
            _isSkipped = true;
            if (_showEnd) CloseWindow();
        });
        _chest = await ChestFigure.Load(ChestType.Card, _data.ChestQuality, _chestRoot, ChestScale);
    }

    public override void OnShown()
    {
        base.OnShown();
        if (!_hasBegun) Start(ShowRewards);
        _hasBegun = true;
    }

    /// <summary>
    /// The skip flag is tested before each reward, because TakeWhile is lazy. A tap during the
    /// landing therefore shows no single reward at all, while a tap during a reward lets its
    /// transitions finish and drops the ones after it.
    /// </summary>
    async Task ShowRewards()
    {
        _chest.Play("jump1", () => _chest.Loop("idle"));
        SEManager.Instance.Play(SoundEffect.ChestLands);
        await Clock.Game.Delay(LandingTime, this);
        foreach (var (index, reward) in _data.Rewards.Index().TakeWhile(_ => !_isSkipped)) await ShowReward(reward, isFirst: index == 0);
        // A skip may come before any opening animation has played, so the figure is put into its
        // open pose here.
        if (_isSkipped) _chest.Loop("opened");
        await ShowTotalReward();
    }

    /// <summary>
    /// The reward is already part of the owned count, so the old count is worked out backwards: 120
    /// held with an amount of 20 counts from 100 up to 120. Math.Max keeps the start at 0 when
    /// fewer are held than were given.
    /// </summary>
    async Task ShowReward(RewardItem reward, bool isFirst)
    {
        // One set of widgets serves all rewards, so the previous one has to be hidden before
        // RefreshReward overwrites it.
        if (!isFirst) await _hideReward.PlayAsync();
        _chest.Play(isFirst ? "open1" : "open2");
        SEManager.Instance.Play(SoundEffect.ChestOpens);
        var held = reward.GetOwnCount();
        var before = Math.Max(0, held - reward.Amount);
        RefreshReward(reward);
        _textOwnCount.Value = $"{before}";
        await _showReward.PlayAsync();
        // Not awaited: the 0.2 seconds of counting run inside the one second of LookTime, which a
        // tap cuts short.
        _ = _textOwnCount.Count(before, held, CountTime);
        var seen = Clock.Game.Now + LookTime;
        await Clock.Game.Until(() => _isSkipped || Clock.Game.Now >= seen, this);
    }

    void RefreshReward(RewardItem reward)
    {
        var item = reward.ItemEntry;
        var type = StringUtils.GetLocalizedString(item?.GetTypeText());
        _loader.Url = reward.ImageUrl;
        _textName.Value = item?.NameText ?? "";
        _textDes.Value = item?.Describe ?? "";
        _textCount.Value = $"X{reward.Amount}";
        // The type is left blank when it reads the same as the name, so that the words don't
        // appear twice.
        _textType.Value = type == item?.NameText ? "" : type ?? "";
        _stock.Page = RewardHelperNew.IsNeedOpenOtherWindow(reward) ? "None" : "Shown";
        if (_data.ChestType != ChestType.Prop)
            _transLoader.Url = $"{Pictures}FlyCard{(item is CardEntry card ? (int)card.Quality : PlainCardBack)}";
        else if (item is ShortcutPropEntry booster) _transLoader.Url = $"{Pictures}FlyProp{booster.UsageType}";
    }

    async Task ShowTotalReward()
    {
        await _showTotalReward.PlayAsync();
        // ToList adds all the tiles before the first one pops. Without it the loop would create
        // each tile only when its turn came.
        var tiles = _data.Rewards.Select((reward, index) => AddTile(reward, index < FirstRow ? _rewardList1 : _rewardList2)).ToList();
        foreach (var tile in tiles)
        {
            SEManager.Instance.Play(SoundEffect.ChestLands, volumeRate: 0.5f, pitch: 2);
            // Awaited one by one, so five tiles take about one second.
            await Tween.Value(PopScale, 1, PopTime, size => tile.Scale = new(size)).SetTarget(tile);
        }
        _textTapToClose.Visible = true;
        _showEnd = true;
    }

    static UIComponent AddTile(RewardItem reward, List row)
    {
        var tile = row.AddItem()!.Child<UIComponent>("Base")!;
        tile.Child<Loader>("Loader")!.Url = reward.ImageUrl;
        tile.Child<Text>("TextCount")!.Value = $"X{reward.Amount}";
        // Zero scale hides the tile until its own tween in ShowTotalReward starts.
        tile.Scale = default;
        return tile;
    }

    /// <summary>
    /// The guard keeps the callback and the event from being sent again when the window is already
    /// closed.
    /// </summary>
    public void CloseWindow()
    {
        if (IsClose) return;
        _data.CallBack?.Invoke();
        UISystemEventDefine.CloseTreasureChestRewardWindow.SendEventMessage();
        Close();
    }
}
