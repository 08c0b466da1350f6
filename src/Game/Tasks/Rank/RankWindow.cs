/*
 * Shows the leaderboard with the player's row floating over it, or, in the second window, what it
 * takes to unlock it. Opening and each change of tab go through InitRankingData, which empties the
 * list and asks RankProfile for rows. The answer fills the list and places the floating row, and
 * every scroll places it anew through FixeSelfPos.
 */
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Tasks;

/// <summary>The best hundred. The player's own row floats over the list: it follows its place, or sticks to the nearer edge.</summary>
public sealed class RankWindow : UIWindowView, IClosableWindow
{
    /// <summary>
    /// The upper limit for the floating row's Y; the lower one is the window's height less
    /// AboveLowerEdge. In a window 1920 high the row stays between 341 and 1754.
    /// </summary>
    const float MinY = 341;
    const float AboveLowerEdge = 166;

    [Child] readonly KitTabs _listPageButton = null!;
    [Child] readonly VirtualList _listRank = null!;
    [Child] readonly CompRankItem _compSelfItem = null!;
    [Child] readonly Image _imgLoadingGround = null!;
    [Child("CompLoading")] readonly ListState _loadingComp = null!;
    [Child] readonly Button _btnClose = null!;

    RankType _rankType;
    List<LeaderboardEntry> _rows = [];

    static RankProfile Ranks => RankProfile.Current;

    public override Task Initialize<T>(T data)
    {
        UiToolkitUtils.SetCloseBtnSoundEffect(_btnClose);
        _btnClose.Click.Add(CloseWindow);
        _listPageButton.Changed += ChooseTab;
        // Items are as high as the floating row, so that it covers its own place in the list
        // exactly.
        _listRank.ItemHeight = _ => _compSelfItem.Height;
        _listRank.ItemRenderer = RefreshRankItem;
        _listRank.Pane.Scrolled += FixeSelfPos;
        InitRankingData();
        return Task.CompletedTask;
    }

    public void CloseWindow() => Close();

    public void SetLoadingState(bool show)
    {
        _loadingComp.Visible = show;
        _imgLoadingGround.Visible = show && _rows.Count > 0;   // over names the word needs a ground of its own
        if (show) _loadingComp.ShowLoading();
    }

    void ChooseTab(int index)
    {
        _rankType = (RankType)index;
        Log.Info(_rankType == RankType.Global ? "RankView：展示全球排名信息" : "RankView：展示区域排名信息");
        InitRankingData();
    }

    void InitRankingData()
    {
        _rows = [];   // first: emptying the list scrolls it, and the own row then looks for its place
        SetLoadingState(true);
        _listRank.ItemCount = 0;
        _compSelfItem.Visible = false;
        // Remembers the tab that was asked for. If the player changes to Teams while the answer
        // for Global is under way, that answer is stored in the profile but not shown here. With
        // fresh rows the action runs inside the request, so the clearing above has to come first.
        var asked = _rankType;
        Ranks.RequestRankData(asked, WhileWanted(RequestSuccess), WhileWanted(RequestFail));

        Action WhileWanted(Action show) => () =>
        {
            if (!IsDisposed && asked == _rankType) show();
        };
    }

    void RequestSuccess()
    {
        SetLoadingState(false);
        // Must precede ItemCount, because the renderer reads its rows from this field.
        _rows = Ranks.GetRankDataList(_rankType);
        _listRank.ItemCount = _rows.Count;
        var index = _rows.FindIndex(RankProfile.IsSelf);
        // A player behind the first hundred is not scrolled to: the list stays where it is and the
        // floating row sticks to the lower edge.
        if (index is >= 0 and < RankProfile.MaxRankCount) _listRank.ScrollToIndex(index, place: ScrollPlace.Middle);
        InitSelfItem();
    }

    /// <summary>
    /// The profile has dropped its own row by now, so the floating row shows the saved data without
    /// a place, at the upper limit.
    /// </summary>
    void RequestFail()
    {
        NetworkHelper.CheckNetError(isShowNetOffLineWindow: true);
        InitSelfItem();
    }

    void InitSelfItem()
    {
        _compSelfItem.Initialize(Ranks.SelfInfo, this);
        _compSelfItem.Visible = true;
        FixeSelfPos();
    }

    void RefreshRankItem(int index, UIComponent item)
    {
        var row = (CompRankItem)item;
        row.Initialize(_rows[index], this);
        // The floating row is drawn in its stead, so the listed one only keeps the gap. Alpha is
        // set in both cases, lest an item that is used again keep the old value.
        row.Alpha = row.IsSelf ? 0 : 1;
    }

    void FixeSelfPos()
    {
        var index = _rows.FindIndex(RankProfile.IsSelf);
        // From a place in the list to one in the window: with the list at 341, an item top of 5000
        // and a scroll of 4500, the row stands at 841. Math.Clamp throws if its limits cross, so
        // the window must be at least 507 high.
        var place = index < 0 ? MinY : _listRank.Y + _listRank.ItemTop(index) - _listRank.Pane.Position.Y;
        _compSelfItem.Y = Math.Clamp(place, MinY, Height - AboveLowerEdge);
    }
}

/// <summary>Tells when the leaderboard opens.</summary>
public sealed class RankLockWindow : UIWindowView, IClosableWindow
{
    const string TrophyMark = "<img src='ui://CommonUIPackage/UnlockTipsExp' width='166' height='160'/>";

    [Child] readonly Button _btnClose = null!;
    [Child] readonly RichText _textUnlockTips = null!;

    public override Task Initialize<T>(T data)
    {
        UiToolkitUtils.SetCloseBtnSoundEffect(_btnClose);
        _btnClose.Click.Add(CloseWindow);
        _textUnlockTips.Value =
            StringUtils.GetLocalizedString("DAILY_TASKS_UNLOCK_AT") + TrophyMark + EntryUnlockHelper.UnlockExp(SharedConsts.RankSystemId);
        return Task.CompletedTask;
    }

    public void CloseWindow() => Close();
}
