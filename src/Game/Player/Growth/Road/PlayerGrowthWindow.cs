/*
 * Shows the trophy road and replays it from the stored marker up to the trophies the player has.
 * Initialize builds a RoadList and scrolls it into place; once shown, Open walks the rows from the
 * foot upward and lets each one play its bar. Messages from the nodes make the road follow a
 * rising bar, or start the shows for the opening league and for a new stage. The opening league
 * rebuilds the rows in the middle of the walk, which then starts again on the new list. Scrolling
 * redraws the sky and places the tips.
 */
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Player.Growth;

/// <summary>
/// The trophy road. When it opens it replays the way from the trophies that it showed last to those that the player has; each
/// row books what it pays before it shows it.
/// </summary>
public sealed class PlayerGrowthWindow : UIWindowView, IClosableWindow
{
    const int FooterBelowExp = 2000;
    const float BeforeReplay = 0.3f, BeforeTop = 0.2f;
    const float BubbleMargin = 10;

    // The league opens
    const string CardUrl = PlayerGrowthHelper.RoadPackage + nameof(CompStageSeasonOpensItem);
    const float FirstGlide = 150, FirstGlideTime = 0.8f, SecondGlideTime = 1.2f;
    const float ZoomFrom = 1.7f, ZoomTime = 0.3f, AfterZoom = 0.4f;

    // A new stage
    const float ClimbToEmblem = 300;

    [Child] readonly CompRoadSky _compSky = null!;
    [Child] readonly UIComponent _compPanel = null!;
    [Child] readonly UIComponent _compTop = null!;
    [Child] readonly UIComponent _compDown = null!;
    [Child("CompTop/BtnBack")] readonly Button _btnBack = null!;
    [Child("CompPanel/CompStageSettlementRewardTips")] readonly CompStageSettlementRewardTips _compStageSettlementRewardTips = null!;
    [Child("CompPanel/CompCurrentExpTips")] readonly CompCurrentExpTips _compCurrentExpTips = null!;
    [Child("CompPanel/ListItem")] readonly VirtualList _listNodeItems = null!;
    [Child] readonly CommonBubbleTipsComponent _compBubbleTips = null!;
    [Child("ShowTop")] readonly Transition _showTopAnim = null!;

    static PlayerGrowthProfile Trophies => GameSave.Current.Get<PlayerGrowthProfile>();

    RoadList _road = null!;

    /// <summary>
    /// Zero when the footer is hidden, and RoadList.Build then adds no row beneath the road. Its
    /// visibility must therefore be decided before BuildRoad runs.
    /// </summary>
    float FooterHeight => _compDown.Visible ? _compDown.Height : 0;

    public override Task PreLoad() => UiToolkitUtils.AddPackage("Interface/", PlayerGrowthHelper.GetStageAssetPackageName());

    public override Task Initialize<T>(T data)
    {
        ListenToNodes();
        Trophies.CheckFixLastDisplayExp();
        _btnBack.Click.Add(CloseWindow);
        TouchBegin.Add(_ => _compBubbleTips.HideTips());
        _compDown.Visible = Trophies.Exp < FooterBelowExp;
        _compTop.Visible = false;
        Content!.Size = Game.Current.Stage.Size;   // rows are scrolled to before the window is fitted to the stage
        _road = new(_listNodeItems, _compPanel);
        BuildRoad();
        // Rows run from the top down, so the last unfinished one is the lowest on the road, where
        // the replay is to begin.
        if (_road.Rows.LastOrDefault(row => !row.StageIsFinished) is { } next) _road.ScrollToItem(next, ani: false, RoadList.BelowMiddle);
        OnScroll();
        return Task.CompletedTask;
    }

    void ListenToNodes()
    {
        Listen<GeneralEventDefine.PlayerGrowthProgressBarValueChanged>(message =>
        {
            if (message.NodeComponent is not CompStageSeasonOpensNode) _road.KeepInView(message.NodeComponent.NodeData);
        });
        Listen<GeneralEventDefine.PlayPlayerGrowthStageSeasonOpensAnimation>(message =>
            StartShow(() => PlaySeasonOpens(message), message.CompleteCallback));
        Listen<GeneralEventDefine.PlayPlayerGrowthNewStageUnlockAnimation>(message =>
            StartShow(() => PlayNewStage(message), message.CompleteCallback));
        Listen<GeneralEventDefine.UnlockWindowClickGoButton>(_ => CloseWindow());
        Listen<GeneralEventDefine.PlayPlayerGrowthClickReward>(message => ShowTips(message.Target, message.TipsStr));
    }

    /// <summary>
    /// Runs at the start and again when the league opens. Taking the handler off first also keeps
    /// it from being attached twice.
    /// </summary>
    void BuildRoad()
    {
        _compStageSettlementRewardTips.Initialize();
        _listNodeItems.Pane.Scrolled -= OnScroll;   // there are no rows to ask meanwhile
        _road.Build(_compTop.Height, FooterHeight);
        _listNodeItems.Pane.Scrolled += OnScroll;
    }

    protected override void OnFirstShown() => Start(Open);

    public void CloseWindow()
    {
        // The back button and the Go message both end here; a window that is closed already does
        // not send the event again.
        if (IsClose) return;
        Close();
        UISystemEventDefine.ClosePlayerGrowthWindow.SendEventMessage();
    }

    /// <summary>The way back comes in also when the replay has failed.</summary>
    async Task Open()
    {
        try { await CheckPlayExpChangeAnimation(); }
        finally
        {
            if (!IsClose)
            {
                ShowCurrentExpTips();
                Start(ShowTop);
            }
        }
    }

    async Task CheckPlayExpChangeAnimation()
    {
        // Equal counts alone do not mean that nothing is left: the marker may stand in a stage
        // that the player has not entered yet.
        if (Trophies.PlayerGrowthWindowLastDisplayExp == Trophies.Exp && !TrophyRoad.IsStageWaiting()) return;
        await this.Pause(BeforeReplay);
        var rows = _road.Rows;
        // Reversed, the rows come from the foot up. The filter is evaluated only when the walk
        // gets to a row, so it sees what the rows before it have changed.
        foreach (var row in rows.Reverse().Where(row => row.IsNeedPlayExpChangeAnimation()))
        {
            await Replay(row);
            // Leaves before the marker is set to the full count below, which would carry it past
            // rows that have not been replayed. They stay due for the next opening.
            if (IsClose) return;
            // RoadList.Build puts a new list in place of the old one, so a different reference
            // means that the rows of this walk are out of date.
            if (rows == _road.Rows) continue;
            await CheckPlayExpChangeAnimation();   // the league has opened, with rows of its own
            return;
        }
        // Stages do not move the marker; all that pays up to here is paid.
        Trophies.SetPlayerGrowthWindowLastDisplayExp(Trophies.Exp);
    }

    /// <summary>No row is passed over: the next one would move the marker beyond it, and it would never pay.</summary>
    async Task Replay(NodeData row)
    {
        if (!_road.Shows(row))
        {
            _road.ScrollToItem(row, ani: true, RoadList.BelowMiddle);
            await this.Pause(NodeComponent.ProgressBarChangeDuration);
        }
        // The list may have no item for a row outside its view; the row's data is then updated
        // without a show.
        if (_road.ItemOf(row) is { } item) await item.PlayExpChangeAnimation();
        else row.UpdatePlayerData();
        if (row.NodeType == NodeType.Stage && !IsClose) _listNodeItems.Refresh();   // the stage before it turns grey
    }

    void ShowCurrentExpTips()
    {
        // The flag goes to all rows, but only existing items can be refreshed; a row that gets its
        // item later has the flag in its data.
        foreach (var row in _road.Rows) row.IsCanShowCurrentExpTips = true;
        foreach (var item in _listNodeItems.Children.Cast<NodeComponent>()) item.RefreshCurrentExpPoint();
        RefreshCurrentExpTips();
        if (_compCurrentExpTips.Visible) _compCurrentExpTips.Show();
    }

    async Task ShowTop()
    {
        await Clock.Game.Delay(BeforeTop, this);
        _compTop.Touchable = false;
        _compTop.Visible = true;
        await _showTopAnim.PlayAsync();
        _compTop.Touchable = true;
    }

    /// <summary>A node waits for the end of the show, however it ends.</summary>
    void StartShow(Func<Task> show, Action? completed) => Start(async () =>
    {
        try { await show(); }
        finally { completed?.Invoke(); }
    });

    async Task PlaySeasonOpens(GeneralEventDefine.PlayPlayerGrowthStageSeasonOpensAnimation message)
    {
        var card = (CompStageSeasonOpensItem)Game.Current.Packages.Create(CardUrl)!;
        // The card lies on the content, above the panel, at the place of the node that sent the
        // message, so it can move independently of the scrolled list.
        Content!.Add(card).Position = message.SourceObject.ToOther(default, Content);
        card.SetData(message.PlayerGrowthEntry);
        card.ShowLockStatus();
        await card.PlayUnlockAnimation(
            () => Glide(card, new(card.X, card.Y + FirstGlide), FirstGlideTime),
            () => Glide(card, (_compPanel.Size - card.Size) / 2, SecondGlideTime),
            () =>
            {
                message.ShowWindowCallback?.Invoke();
                OnUnlockStageSeason();
            });
        card.Dispose();
        await Clock.Game.Delay(AfterZoom, this);
    }

    /// <summary>The road goes down with the card.</summary>
    void Glide(UIObject card, Vector2 target, float seconds)
    {
        // Both glides and the zoom have the panel as their target, so this ends an unfinished
        // glide before another one writes the same positions.
        Game.Current.Tweens.Kill(_compPanel);
        // The distance between card and list stays fixed. With the card at 200 and the list at
        // -100 it is 300, so a card at 350 puts the list at 50.
        var listAbove = card.Y - _listNodeItems.Y;
        Tween.Value(card.Position, target, seconds, place =>
        {
            card.Position = place;
            _listNodeItems.Y = place.Y - listAbove;
        }).SetEase(Ease.SineInOut).SetTarget(_compPanel);
    }

    void OnUnlockStageSeason()
    {
        // The glide must end before the rebuild: Build sets the list back to its normal height
        // above the panel, and a running glide would move it away again.
        Game.Current.Tweens.Kill(_compPanel);
        BuildRoad();
        // The first stage row exists only if IsStageSeasonUnlock is already true when the rows are
        // built.
        _road.ScrollToItem(_road.FirstStageRow!, ani: false, downwardOffset: 0);
        OnScroll();
        Tween.Value(ZoomFrom, 1, ZoomTime, scale => _compPanel.Scale = new(scale)).SetEase(Ease.QuadOut).SetTarget(_compPanel);
    }

    async Task PlayNewStage(GeneralEventDefine.PlayPlayerGrowthNewStageUnlockAnimation message)
    {
        await _compStageSettlementRewardTips.PlayStageImproveAnimation(
            message.NewStageEntry, message.SourceObject, message.StageIconMoveCallback);
        _road.ScrollDown(ClimbToEmblem, ani: true);
        // The scroll takes just as long as this wait, so the node's completion callback comes only
        // after the road has come to rest.
        await Clock.Game.Delay(NodeComponent.ProgressBarChangeDuration, this);
    }

    void OnScroll()
    {
        _compSky.Show(_road.Climbed, _road.ToLeague);
        RefreshCurrentExpTips();
        RefreshStageSettlementRewardTips();
    }

    void RefreshCurrentExpTips()
    {
        // Hidden first, the tip also ends the loop: the first row with a visible point places it
        // and shows it. If no row has one, it stays hidden.
        var tips = _compCurrentExpTips;
        tips.Visible = false;
        for (var i = 0; i < _listNodeItems.Count && !tips.Visible; i++)
        {
            if (_listNodeItems[i] is not NodeComponent { CurrentExpPoint: { Visible: true } point }) continue;
            // Puts the middle of the tip's lower edge on the point. For a tip of 80 by 40 and a
            // point at (200, 500), its corner goes to (160, 460).
            tips.Position = point.ToOther(default, _compPanel) - new Vector2(tips.Width / 2, tips.Height);
            tips.SetData(Trophies.PlayerGrowthWindowLastDisplayExp);
            tips.Visible = true;
        }
    }

    /// <summary>The box rides on the first stage, stays at the lower edge in the league, and is gone below it.</summary>
    void RefreshStageSettlementRewardTips()
    {
        if (_road.FirstStageRow is not { } row) return;
        // Without an item there is no reference point to ask, so the lower edge of the row stands
        // in for it.
        var rides = _road.ItemOf(row) is CompFirstStageNode node ? node.ReferencePoint.Y : row.ItemHeight;
        var y = _road.YOf(row) + rides;
        // With a panel 1200 high and a footer of 100, a row that gives 1500 leaves the box at
        // 1100.
        _compStageSettlementRewardTips.Y = Math.Min(y, _compPanel.Height - FooterHeight);
        _compStageSettlementRewardTips.Visible = y > 0;
    }

    /// <summary>Above the middle of the target, but inside the screen.</summary>
    void ShowTips(UIObject target, string tipsStr)
    {
        var bubble = _compBubbleTips;
        var roomOnTheRight = Width - BubbleMargin - target.ToOther(default, this).X;
        // A bubble 240 wide over a target 100 wide is centred at -70. If only 130 units are left
        // on the right, it moves to -110 and ends at the margin.
        bubble.Offset = new(Math.Min((target.Width - bubble.Width) / 2, roomOnTheRight - bubble.Width), -bubble.Height);
        bubble.ShowTips(tipsStr, target);
    }
}
