/*
 * Builds the pickers for chef, avatar and frame, each a list in which one owned thing is marked as
 * chosen. The owner sets ChosenId and then calls Fill, which makes the rows from the page's table
 * and hands each row the page's Choose as its tap action. A tap on an owned row comes back through
 * Choose, which stores the id and repaints the marks. Nothing here writes to the save: ChosenId is
 * the result that the owner reads.
 */
using Torvik.Quenbar.Player.Identity;

namespace Torvik.Quenbar.Player.Profile;

/// <summary>A page of things of which the player wears one. What is owned comes first and can be chosen.</summary>
public abstract class ChangePage : AbstractUIComponent
{
    /// <summary>Not saved yet.</summary>
    public int ChosenId { get; set; }

    /// <summary>All that there is, in the order of its table.</summary>
    public abstract IEnumerable<ItemEntry> Entries { get; }

    protected abstract List ItemList { get; }

    /// <summary>
    /// When false, Fill leaves out what the player does not own instead of listing it as locked.
    /// </summary>
    protected virtual bool ListsLocked => true;

    protected abstract bool IsOwned(int id);

    public void Fill()
    {
        ItemList.ReturnAll();
        // True sorts before false and the sort is stable, so table order holds within each group:
        // with ids 1, 2, 3, 4 of which 2 and 4 are owned, the rows are 2, 4, 1, 3.
        foreach (var entry in Entries.Where(entry => ListsLocked || IsOwned(entry.Id)).OrderByDescending(entry => IsOwned(entry.Id)))
            ((ChangeItem)ItemList.AddItem()!).Initialize(entry, IsOwned(entry.Id), Choose);
        // Sets the state of the rows just added; an id without a row stays chosen though nothing
        // is marked.
        Choose(ChosenId);
    }

    void Choose(int id)
    {
        ChosenId = id;
        foreach (var item in ItemList.Children.Cast<ChangeItem>()) item.SetSelectStatus(item.Id == id);
    }
}

public sealed class CompRoleChangePage : ChangePage
{
    [Child] readonly List _listRole = null!;

    public override IEnumerable<ItemEntry> Entries => GameConfig.Current.Get<RoleConfig>().QueryValidPlayerEntries();

    protected override List ItemList => _listRole;

    protected override bool IsOwned(int id) => GameSave.Current.Get<RoleProfile>().IsOwned(id);
}

public sealed class CompAvatarChangePage : ChangePage
{
    [Child] readonly List _listAvatar = null!;

    public override IEnumerable<ItemEntry> Entries => GameConfig.Current.Get<AvatarConfig>().QueryValidEntries();

    protected override List ItemList => _listAvatar;

    protected override bool ListsLocked => false;

    protected override bool IsOwned(int id) => GameSave.Current.Get<AvatarProfile>().IsOwned(id);
}

public sealed class CompFrameChangePage : ChangePage
{
    [Child] readonly List _listFrame = null!;

    public override IEnumerable<ItemEntry> Entries => GameConfig.Current.Get<FrameConfig>().QueryValidEntries();

    protected override List ItemList => _listFrame;

    protected override bool IsOwned(int id) => GameSave.Current.Get<FrameProfile>().IsOwned(id);
}

/// <summary>One thing to choose; a locked one takes no taps.</summary>
public abstract class ChangeItem : Button
{
    [Child] readonly Controller _status = null!;

    Action<int>? _clickAction;

    public int Id { get; private set; }

    public bool IsUnlock { get; private set; }

    protected override void OnConstruct()
    {
        base.OnConstruct();
        // Reads the action at the moment of the tap, so a row that is initialized again calls only
        // its newest action.
        Click.Add(() => _clickAction?.Invoke(Id));
    }

    public void Initialize(ItemEntry entry, bool isUnlock, Action<int> clickAction)
    {
        Id = entry.Id;
        Touchable = IsUnlock = isUnlock;
        _clickAction = clickAction;
        ShowPicture(entry);
    }

    /// <summary>
    /// Needs IsUnlock from Initialize first; a locked row stays on Lock even when its id is the
    /// chosen one.
    /// </summary>
    public void SetSelectStatus(bool isSelected) => _status.Page = !IsUnlock ? "Lock" : isSelected ? "Selected" : "Unselected";

    protected abstract void ShowPicture(ItemEntry entry);
}

public sealed class RoleChangeItem : ChangeItem
{
    [Child] readonly Loader _loaderRole = null!;
    [Child] readonly Text _textName = null!;

    protected override void ShowPicture(ItemEntry entry)
    {
        _loaderRole.Url = entry.IconUrl;
        _textName.Value = entry.NameText ?? "";
    }
}

public sealed class AvatarChangeItem : ChangeItem
{
    [Child] readonly CommonAvatarItem _compAvatar = null!;

    protected override void ShowPicture(ItemEntry entry) => _compAvatar.HideAvatarFrame().SetAvatar(entry.Id).SetAvatarDirection(true);
}

public sealed class FrameChangeItem : ChangeItem
{
    [Child] readonly Loader _loaderFrame = null!;

    protected override void ShowPicture(ItemEntry entry) => _loaderFrame.Url = entry.IconUrl;
}
