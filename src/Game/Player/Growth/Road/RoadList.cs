namespace Torvik.Quenbar.Player.Growth;

/// <summary>
/// The road as a list, and where it is scrolled to. The list reaches above its panel, so that a row exists already when only
/// its bar hangs into the view.
/// </summary>
public sealed class RoadList
{
    /// <summary>A rising bar is kept this far below the middle of the panel.</summary>
    public const float BelowMiddle = 150;

    const float TopWhileLeagueOpens = 255;   // leaves the card room to glide down

    readonly VirtualList _list;
    readonly UIComponent _panel;
    List<NodeData> _rows = [];

    public RoadList(VirtualList list, UIComponent panel)
    {
        _list = list;
        _panel = panel;
        list.ItemProvider = index => RoadRows.UrlOf(_rows[index].NodeType);
        list.ItemHeight = index => _rows[index].ItemHeight;
        list.ItemRenderer = (index, item) => ((NodeComponent)item).SetData(_rows[index]);
    }

    /// <summary>The top first.</summary>
    public IReadOnlyList<NodeData> Rows => _rows;

    public NodeData? SeasonOpensRow { get; private set; }

    public NodeData? FirstStageRow { get; private set; }

    /// <summary>How far the view is from the foot of the road.</summary>
    public float Climbed => _list.Pane.Range.Y - _list.Pane.Position.Y;

    /// <summary>What <see cref="Climbed"/> is when the league comes into the middle of the view.</summary>
    public float ToLeague => _list.Pane.Range.Y - TopOf(SeasonOpensRow!) - _list.Y;

    /// <param name="above">Room for the window's upper bar.</param>
    /// <param name="below">Room for its footer.</param>
    public void Build(float above, float below)
    {
        _list.ItemCount = 0;
        _rows = RoadRows.Build();
        var overhang = _rows.Max(row => row.ProgressBarPosY + row.ProgressBarHeight);
        if (below > 0) _rows.Add(new(NodeType.Empty, null) { ItemHeight = below });
        _rows.Insert(0, new(NodeType.Empty, null) { ItemHeight = overhang + above });
        SeasonOpensRow = _rows.Find(row => row.NodeType == NodeType.StageSeasonOpens);
        FirstStageRow = _rows.Find(row => row.NodeType == NodeType.FirstStageNode);
        _list.Height = overhang + _panel.Height;
        _list.Y = -overhang;
        _list.ItemCount = _rows.Count;
    }

    public NodeComponent? ItemOf(NodeData row) => (NodeComponent?)_list.ItemAt(_rows.IndexOf(row));

    /// <summary>The top of a row in the units of the panel, wherever it is.</summary>
    public float YOf(NodeData row) => _list.Y + TopOf(row) - _list.Pane.Position.Y;

    float TopOf(NodeData row) => _list.ItemTop(_rows.IndexOf(row));

    /// <summary>The place where the trophies stand on the row's bar can be seen.</summary>
    public bool Shows(NodeData row) => YOf(row) + row.ProgressPointY is var y && y >= 0 && y <= _panel.Height;

    /// <summary>Brings the place where the trophies stand on a row's bar to the middle of the panel.</summary>
    public void ScrollToItem(NodeData row, bool ani, float downwardOffset) =>
        ScrollDown(_panel.Height / 2 + downwardOffset - YOf(row) - row.ProgressPointY, ani);

    /// <summary>Follows a bar that rises, but never goes back.</summary>
    public void KeepInView(NodeData row)
    {
        if (YOf(row) + row.ProgressPointY < _panel.Height / 2 + BelowMiddle) ScrollToItem(row, ani: true, BelowMiddle);
    }

    /// <summary>Moves the road down, so that the view climbs.</summary>
    public void ScrollDown(float distance, bool ani)
    {
        var highest = SeasonOpensRow?.IsNeedPlayExpChangeAnimation() == true ? TopWhileLeagueOpens : 0;
        var target = new Vector2(0, Math.Max(highest, _list.Pane.Position.Y - distance));
        if (ani) _list.Pane.ScrollTo(target, NodeComponent.ProgressBarChangeDuration, Ease.SineOut);
        else _list.Pane.Position = target;
    }
}
