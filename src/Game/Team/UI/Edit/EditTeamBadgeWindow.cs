/*
 * Lets the player pick one badge from the config's valid entries. Initialize adds one
 * BadgeSelectItem per entry and gives them the same handler, which gets the tapped item back. The
 * handler moves the mark, sends SelectBadge with the id and closes the window. No team is changed
 * here; whoever listens for the message takes the id from it.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Team.Model;

namespace Torvik.Quenbar.Team.UI;

public sealed class EditTeamBadgeWindowData
{
    /// <summary>The one that is shown as chosen.</summary>
    public int TeamBadgeId;
}

/// <summary>All badges. A tap on another one than the chosen sends it to the team's form.</summary>
public sealed class EditTeamBadgeWindow : UIWindowView, IClosableWindow
{
    [Child("CompPanel/BtnClose")] readonly Button _btnClose = null!;
    [Child("CompPanel/ListBadge")] readonly List _listBadge = null!;

    BadgeSelectItem? _currentSelectedItem;

    public override Task Initialize<T>(T data)
    {
        var badges = GameConfig.Current.Get<TeamBadgeConfig>();
        // Without data the default badge counts as chosen. If there is no default either, the
        // value is null, equals no id, and no item starts out marked.
        var chosen = DataAs<EditTeamBadgeWindowData>(data)?.TeamBadgeId ?? badges.GetDefaultEntry()?.Id;
        _btnClose.Click.Add(CloseWindow);
        foreach (var badge in badges.QueryValidEntries())
        {
            var item = (BadgeSelectItem)_listBadge.AddItem()!;
            item.SetData(badge.Id, OnBadgeItemClick);
            if (badge.Id == chosen) Select(item);
        }
        return Task.CompletedTask;
    }

    public void CloseWindow() => Close();

    void OnBadgeItemClick(BadgeSelectItem item)
    {
        // A tap on the marked badge sends nothing and leaves the window open.
        if (item == _currentSelectedItem) return;
        Select(item);
        TeamEventDefine.SelectBadge.SendEventMessage(item.BadgeId);
        Close();
    }

    void Select(BadgeSelectItem item)
    {
        // The old item loses its mark before the field is overwritten, so at most one item is
        // marked.
        _currentSelectedItem?.SetSelected(false);
        _currentSelectedItem = item;
        item.SetSelected(true);
    }
}

/// <summary>One badge to choose.</summary>
public sealed class BadgeSelectItem : Button
{
    [Child] readonly UIObject _imageSelected = null!;
    [Child("CompBadge")] readonly BadgeItem _badgeItem = null!;

    Action<BadgeSelectItem>? _onClick;

    public bool IsSelected => _imageSelected.Visible;

    public int BadgeId { get; private set; }

    public void SetData(int id, Action<BadgeSelectItem> clickHandler)
    {
        BadgeId = id;
        _onClick = clickHandler;
        _badgeItem.SetData(id);
    }

    public void SetSelected(bool isSelected) => _imageSelected.Visible = isSelected;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        // Bound once, and it reads the handler at the tap, so a second SetData replaces the
        // handler and does not stack another. Before the first SetData a tap does nothing.
        Click.Add(() => _onClick?.Invoke(this));
    }
}
