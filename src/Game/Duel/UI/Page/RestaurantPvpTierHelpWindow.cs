/*
 * Builds one row for each tier from 1 up to the highest configured one, marks the player's own,
 * and reveals the rows one after another once the window is shown. A tap on a row's info button
 * hands the row back to the window, which passes its tier and gift box to one bubble shared by all
 * rows. The bubble fills itself from the profile, fits its size to the rewards and then places
 * itself above the box. A touch that begins outside the bubble hides it again.
 */
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Duel;

/// <summary>All tiers, the player's own marked, each with a box that tells its season's rewards.</summary>
public sealed class RestaurantPvpTierHelpWindow : UIWindowView, IClosableWindow
{
    [Child] readonly List _listTierReward = null!;
    [Child] readonly RestaurantPvpTierHelpRewardBubble _compRewardBubbel = null!;
    [Child("BtnOK")] readonly Button _btnOk = null!;

    /// <summary>
    /// Each row is awaited before the next is added, so list order equals tier order and
    /// PlayShowRankItem can simply walk the children.
    /// </summary>
    public override async Task Initialize<T>(T data)
    {
        _listTierReward.ReturnAll();
        var ownTier = RestaurantPvpProfile.Current.UserTierData.Tier;
        for (var tier = 1; tier <= RestaurantPvpConfig.Current.QueryMaxTier(); tier++)
            await ((RestaurantPvpTierHelpItem)_listTierReward.AddItem()!).Initialize(tier, tier == ownTier, ShowTierReward);
        _btnOk.Click.Add(CloseWindow);
        TouchBegin.Add(HideTierReward);
    }

    public override void OnShown()
    {
        base.OnShown();
        Start(PlayShowRankItem);
    }

    /// <summary>
    /// Rows are made invisible by their own Initialize and turn visible here, 0.05 seconds apart:
    /// with five tiers the last starts 0.2 seconds after the first.
    /// </summary>
    async Task PlayShowRankItem()
    {
        foreach (var item in _listTierReward.Children.Cast<RestaurantPvpTierHelpItem>())
        {
            item.Show();
            await Clock.Game.Delay(0.05, this);
        }
    }

    public void CloseWindow() => Close();

    void ShowTierReward(RestaurantPvpTierHelpItem item) => _compRewardBubbel.Show(item.Tier, item.LoaderGiftBox);

    /// <summary>
    /// Climbs from the touched object through its parents, so a touch on anything inside the bubble
    /// counts as a touch on the bubble and leaves it open.
    /// </summary>
    void HideTierReward(UITouch touch)
    {
        for (var touched = touch.Target; touched != null; touched = touched.Parent)
            if (touched == _compRewardBubbel) return;
        _compRewardBubbel.Hide();
    }
}

public sealed class RestaurantPvpTierHelpItem : UIComponent
{
    [Child("CompBase/Status")] readonly Controller _selectStatusCtrl = null!;
    [Child("CompBase/CompTierIcon")] readonly RestaurantPvpTierIconItem _compTierIcon = null!;
    [Child("CompBase/TextTierName")] readonly Text _textTierName = null!;
    [Child("CompBase/BtnInfo")] readonly Button _btnInfo = null!;
    [Child("CompBase/BtnInfo/LoaderGiftBox")] readonly Loader _loaderGiftBox = null!;
    [Child("CompBase/Show")] readonly Transition _showAnim = null!;

    public int Tier { get; private set; }

    public Loader LoaderGiftBox => _loaderGiftBox;

    public async Task Initialize(int tier, bool isUserTier, Action<RestaurantPvpTierHelpItem> onClick)
    {
        Tier = tier;
        Visible = false;
        // Set instead of Add, because the list can hand the same row out again after ReturnAll and
        // one tap must lead to one call.
        _btnInfo.Click.Set(() => onClick(this));
        _selectStatusCtrl.Page = isUserTier ? "UserTier" : "Normal";
        _textTierName.Value = RestaurantPvpConfig.Current.QueryTierNameByTier(tier)!;
        _loaderGiftBox.Url = $"ui://RestaurantPvpCommonPackage/GiftBox_{tier}";
        await _compTierIcon.SetData(tier, textValue: -1, isDynamic: false);
        if (isUserTier) await _compTierIcon.CreateDownEffect(tier);
    }

    public void Show()
    {
        Visible = true;
        _showAnim.Play();
    }
}

/// <summary>Stands above a gift box and tells, for each range of classes, what the season gives.</summary>
public sealed class RestaurantPvpTierHelpRewardBubble : TransientBubble
{
    const float LeastWidth = 400;
    const float EmptyHeight = 400;
    const float FrameHeight = 165;
    const float Margin = 30;

    [Child] readonly Text _textTitle = null!;
    [Child] readonly List _listRewardInfo = null!;

    /// <summary>
    /// The tier whose rewards fill the bubble now. Tiers count from 1, so -1 matches none and the
    /// first Show always fills it.
    /// </summary>
    int _currentTier = -1;

    /// <summary>
    /// Another tier refills the bubble, while the same tier after a hide only places it anew. The
    /// refill has to come before SetPos, which reads the width and height that it sets.
    /// </summary>
    public void Show(int tier, UIObject target)
    {
        if (tier == _currentTier && IsShowing) return;
        if (tier != _currentTier)
        {
            _currentTier = tier;
            RefreshUI();
        }

        SetPos(target);
        Appear();
    }

    void RefreshUI()
    {
        _textTitle.Value = RestaurantPvpConfig.Current.QueryTierNameByTier(_currentTier)!;
        _listRewardInfo.ReturnAll();
        if (RestaurantPvpProfile.Current.GetRankRewardByTier(_currentTier) is not { Count: > 0 } rows)
        {
            Height = EmptyHeight;
            return;
        }

        // The row with the most rewards sets the columns for all, so slots line up between rows: 6
        // rewards give 3 columns, 8 give 4, and 9 or more give 5.
        var columns = rows.Max(row => row.Rewards.Count) switch { < 7 => 3, < 9 => 4, _ => 5 };
        var entries = rows.ConvertAll(row => AddEntry(row, columns));
        // Gaps lie only between entries, hence Count - 1: two entries of 200 with a gap of 10 make
        // 165 + 400 + 10 = 575.
        SetSize(
            Math.Max(LeastWidth, entries.Max(entry => entry.Width)) + Margin,
            FrameHeight + entries.Sum(entry => entry.Height) + _listRewardInfo.Gap.Y * (rows.Count - 1));
    }

    UIComponent AddEntry(CookingPvpRankReward row, int columns)
    {
        var entry = _listRewardInfo.AddItem()!;
        entry.Child<Text>("TextRewardTierClass")!.Value = GetHeading(row);
        var slots = entry.Child<List>("ListReward")!;
        slots.ReturnAll();
        slots.Columns = columns;
        foreach (var reward in row.Rewards)
        {
            var slot = slots.AddItem()!;
            slot.Child<Loader>("LoaderIcon")!.Url = new RewardItem(reward.Id, reward.Amount).ImageUrl;
            slot.Child<Text>("TextNum")!.Value = $"x{reward.Amount}";
        }

        // Pitch is one slot plus its gap, with a slot of 100 assumed when there is none to
        // measure. The division rounds up: 7 rewards in 4 columns give (7 + 3) / 4 = 2 lines. The
        // gap below the last line is taken off again.
        var pitch = (slots.Count > 0 ? slots[0].Size : new(100)) + slots.Gap;
        var lines = (row.Rewards.Count + columns - 1) / columns;
        entry.SetSize(pitch.X * columns, slots.Y + pitch.Y * lines - slots.Gap.Y);
        return entry;
    }

    /// <summary>
    /// The highest tier is headed by its name alone, the others also by the range of classes that
    /// the row covers.
    /// </summary>
    string GetHeading(CookingPvpRankReward row)
    {
        var ladder = RestaurantPvpConfig.Current;
        var (className, award) = (ladder.QueryTierClassNameByTier(_currentTier), Game.Current.Localise("RESTAURANT_PVP_AWARD_1"));
        return ladder.IsMaxTier(_currentTier)
            ? $"{className} {award}" : $"{className} {row.LowestTierClass}~{row.HighestTierClass} {award}";
    }

    /// <summary>
    /// Centres the bubble on the target, in the parent's coordinates, with its lower edge 30 above
    /// the target's centre. It is held back at the right and upper edges: in a parent 1000 wide, a
    /// bubble of 430 over a centre at 900 would start at 685 and is moved to 570.
    /// </summary>
    void SetPos(UIObject target)
    {
        var centre = target.ToOther(target.Size / 2, Parent!);
        Position = new(Math.Min(centre.X - Width / 2, Parent!.Width - Width), Math.Max(0, centre.Y - Height - Margin));
    }
}
