/*
 * Offers the owned emojis in a sliding panel that the chat page opens, closes and hides at touches
 * outside. Fill gathers the emojis, the list renders them as EmojiSelectItem, and a tap comes back
 * through Pick, which sends the emoji and closes the panel.
 */
using Torvik.Quenbar.Common.Emoji.Model;
using Torvik.Quenbar.EventDefine;
using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

/// <summary>The emojis that the player owns; a tap sends one.</summary>
public sealed class EmojiSelectPanel : SlidingPanel
{
    [Child] readonly UIComponent _compEmojiContent = null!;
    [Child("CompEmojiContent/ButClose")] readonly Button _butClose = null!;
    [Child("CompEmojiContent/ListEmoji")] readonly VirtualList _listEmoji = null!;

    List<EmojiEntry> _emojis = [];

    protected override void OnConstruct()
    {
        _butClose.Click.Add(Hide);
        _listEmoji.ItemRenderer = (index, item) => ((EmojiSelectItem)item).SetData(_emojis[index], Pick);
    }

    public void Toggle()
    {
        if (Visible) Hide();
        else Show();
    }

    /// <summary>
    /// The page calls this for touches anywhere but on the emoji button; those on the content leave
    /// the panel open.
    /// </summary>
    public void OnTouchBegin()
    {
        if (!UiToolkitUtils.CheckTouchTarget(_compEmojiContent)) Hide();
    }

    protected override void Fill()
    {
        var owned = GameSave.Current.Get<EmojiProfile>();
        _emojis = GameConfig.Current.Get<EmojiConfig>().Entries.FindAll(emoji => owned.HasEmoji(emoji.Id));
        // Set after _emojis, which the renderer indexes.
        _listEmoji.ItemCount = _emojis.Count;
    }

    void Pick(EmojiEntry emoji)
    {
        // Tested before the event, which would otherwise start the cooldown and count for the chat
        // task with nothing sent.
        if (IsOffline()) return;
        TeamEventDefine.SendEmojiMessage.SendEventMessage();
        Start(() => Manager.SendEmojiMessage(emoji.Id));
        Hide();
    }
}

public sealed class EmojiSelectItem : Button
{
    [Child] readonly Loader _loaderIcon = null!;

    public void SetData(EmojiEntry emoji, Action<EmojiEntry> pick)
    {
        _loaderIcon.Url = emoji.IconUrl;
        // Items are used again for other emojis, so the click is replaced and holds the emoji
        // itself, not its index.
        Click.Set(() => pick(emoji));
    }
}
