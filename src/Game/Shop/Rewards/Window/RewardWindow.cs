/*
 * Runs a reward window from its show to the grant. Initialize takes the data and marks the rewards
 * as owed; OnFirstShown starts PlayShow, which plays the gift box, lays out the slots and offers
 * the button. Button and back key lead to Collect, which grants through RewardHelperNew.OnRewarded
 * with the slots' icons as sources. A failed show, a quit or a disposal leads to GrantUnseen
 * instead. Both paths clear _isOwed before they grant, so the first to come is the only one.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Common.Reward.UI;

/// <summary>
/// Presents rewards, out of a gift box if wanted, and grants them on Collect. They are granted exactly once however the window
/// ends: also when its show fails, its scene goes or the game is closed.
/// </summary>
public sealed class RewardWindow : UIWindowView, IClosableWindow
{
    const int MostColumns = 4;
    const int MostEnlarged = 3;
    const float EnlargedScale = 1.3f;
    const float EnlargedGap = 20;
    const float BetweenSlots = 0.2f;

    [Child] readonly Graph _graphBox = null!;
    [Child] readonly List _listReward = null!;
    [Child] readonly Button _btnCollect = null!;
    [Child] readonly UIComponent _compTitle = null!;
    [Child("Darken")] readonly Transition _darken = null!;
    [Child("ShowRewards")] readonly Transition _showRewards = null!;
    [Child("ShowButton")] readonly Transition _showButton = null!;
    [Child("Collect")] readonly Transition _collect = null!;

    RewardWindowData _data = null!;
    List<RewardItem> _rewards = [];
    /// <summary>
    /// False until Initialize has set _data and _rewards, so disposing of a window that never got
    /// its data grants nothing.
    /// </summary>
    bool _isOwed;

    IEnumerable<RewardSlot> Slots => _listReward.Children.Cast<RewardSlot>();

    public override Task PreLoad() => AssetsManager.Instance.ProLoadAssetsAsync<ContentNode>([RewardSlot.Glow]);

    public override Task Initialize<T>(T data)
    {
        _data = DataAs<RewardWindowData>(data) ?? throw new ArgumentNullException(nameof(data));
        // True sorts before false, so rewards with a window of their own come first; the sort is
        // stable and keeps the given order otherwise.
        _rewards = [.. _data.Rewards.OrderByDescending(RewardHelperNew.IsNeedOpenOtherWindow)];
        _isOwed = true;
        _btnCollect.Click.Add(CloseWindow);
        Listen<ApplicationEventDefine.ApplicationQuit>(_ => GrantUnseen());
        return Task.CompletedTask;
    }

    protected override void OnFirstShown()
    {
        _darken.Play();
        Start(PlayShow);
    }

    async Task PlayShow()
    {
        try
        {
            if (_data.GiftType != GiftType.None) await GiftBoxShow.Play(_graphBox, _data);
            await ShowRewards();
            _btnCollect.Visible = true;
            _showButton.Play();
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            // A cancellation is not caught here: the rewards then stay owed until OnDispose or the
            // quit event grants them.
            Mistakes.Report($"通用奖励界面初始化失败 error = {error}");
            GrantUnseen();
            Finish();
        }
    }

    async Task ShowRewards()
    {
        var (columns, places) = Arrange(_rewards);
        foreach (var reward in places) ((RewardSlot)_listReward.AddItem()!).SetData(reward);
        CentreGrid(columns);
        _showRewards.Play();
        foreach (var slot in Slots.ToList())
        {
            slot.Show();
            await Clock.Game.Delay(BetweenSlots, this);
        }
        await Clock.Game.Delay(BetweenSlots, this);
    }

    /// <summary>5 to 12 rewards are shared out evenly among their rows; a row that has one less begins with a blank.</summary>
    public static (int Columns, List<RewardItem?> Places) Arrange(IReadOnlyList<RewardItem> rewards)
    {
        List<RewardItem?> places = [.. rewards];
        // Up to 4 rewards fit one row; more than 12 fill rows of 4 without blanks.
        if (rewards.Count is <= MostColumns or > 3 * MostColumns) return (MostColumns, places);
        // Both divisions round up. 5 rewards give 2 rows of 3 with 1 blank; 10 give 3 rows of 4
        // with 2 blanks.
        var rows = (rewards.Count + MostColumns - 1) / MostColumns;
        var columns = (rewards.Count + rows - 1) / rows;
        // Earlier blanks have already filled up their rows, so row * columns is the true start of
        // the row: for 10 rewards, places 0 and 4.
        for (var row = 0; row < rows * columns - rewards.Count; row++) places.Insert(row * columns, null);
        Log.Info($"奖励显示的行数 {rows}， 列数 {columns}");
        return (columns, places);
    }

    /// <summary>The list is anchored by its middle and authored as large as the grid may be. Title and button keep close to it.</summary>
    void CentreGrid(int columns)
    {
        // Keep the authored size before Size is overwritten: scale and leftover space are both
        // measured against it.
        var room = _listReward.Size;
        var isEnlarged = _rewards.Count <= MostEnlarged;
        if (isEnlarged) _listReward.Gap += new Vector2(EnlargedGap, 0);
        _listReward.Columns = columns;
        _listReward.LayOut();
        // The farthest right and bottom edges of the slots. Starting from one by one keeps the
        // height above zero for the division below, even with no slots.
        _listReward.Size = Slots.Aggregate(Vector2.One, (size, slot) => Vector2.Max(size, slot.Position + slot.Size));
        _listReward.Scale = new(isEnlarged ? EnlargedScale : Math.Min(1, room.Y / _listReward.Height));
        // With a room 600 high and a grid of 400 at scale 1, unused is 100: the title moves by 80
        // and the button by -70. A grid of 800 is scaled to 0.75 and leaves nothing.
        var unused = (room.Y - _listReward.Height * _listReward.Scale.Y) / 2;
        _compTitle.Y += unused * 0.8f;
        _btnCollect.Y -= unused * 0.7f;
    }

    /// <summary>The back key collects too, as soon as the button is there.</summary>
    public void CloseWindow()
    {
        if (_btnCollect.Visible && _isOwed) Start(Collect);
    }

    async Task Collect()
    {
        _btnCollect.Visible = false;
        _isOwed = false;
        var received = new ReceivedRewardData
        {
            Rewards = _rewards,
            TargetObj = _data.RewardTargets ?? [],
            IsCanShowUnlockGoButton = false
        };
        // Blanks have no reward to serve as a key, and leaving them out keeps the departures
        // evenly 0.2 apart.
        var filled = Slots.Where(slot => slot.Reward != null).ToList();
        for (var i = 0; i < filled.Count; i++)
        {
            received.SourceObj[filled[i].Reward!] = filled[i].LoaderIcon;
            filled[i].Leave(i * BetweenSlots);
        }
        _collect.Play();
        try
        {
            _data.OnCollectButtonClick?.Invoke();
            await RewardHelperNew.OnRewarded(received, _data.Reason);
        }
        finally { Finish(); }
    }

    void Finish()
    {
        // The window may have been closed while the grant was awaited; then OnClose is not called
        // from here either.
        if (IsClose) return;
        Close();
        _data.OnClose?.Invoke();
    }

    void GrantUnseen()
    {
        if (!_isOwed) return;
        _isOwed = false;
        _data.OnCollectButtonClick?.Invoke();
        RewardHelperNew.GrantUnseen(_rewards, _data.Reason);
    }

    protected override void OnDispose()
    {
        base.OnDispose();
        GrantUnseen();
    }
}
