/*
 * Shows a row of five emotes and sends the chosen one. InitializeUI fills the list in the order
 * that GetEmojiIds gives; each item draws its own picture and hands its id back to OnEmojiClick,
 * which drops clicks that come too fast, sends the rest through PKEvent and then raises an event
 * with the same id.
 */
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Duel;

public enum RestaurantPvpEmojiSortType { Matchmaking = 0, Win = 1, Fail = 2 }

/// <summary>The row of emotes that a player can send before and after a duel.</summary>
public sealed class RestaurantPvpEmojiSelectPanel : AbstractUIComponent
{
    /// <summary>Seconds.</summary>
    const float BetweenSends = 0.2f;

    [Child] readonly List _listEmoji = null!;
    [Child] readonly Transition _show = null!;

    double _lastSendEmojiTime;

    public static string PictureOf(int emojiId) => $"ui://RestaurantPvpEmojiPackage/emoji_{emojiId}";

    /// <summary>What fits the moment comes first.</summary>
    public static int[] GetEmojiIds(RestaurantPvpEmojiSortType sortType) => sortType switch
    {
        RestaurantPvpEmojiSortType.Win => [3, 2, 1, 4, 5],
        RestaurantPvpEmojiSortType.Fail => [4, 5, 3, 1, 2],
        _ => [1, 2, 3, 4, 5],
    };

    public void InitializeUI(RestaurantPvpEmojiSortType sortType)
    {
        // Empties the row first, so that a second call with another sort type replaces the items
        // instead of adding five more.
        _listEmoji.ReturnAll();
        foreach (var id in GetEmojiIds(sortType)) ((RestaurantPvpEmojiSelectItem)_listEmoji.AddItem()!).SetData(id, OnEmojiClick);
    }

    public Task PlayShowAnimation()
    {
        Visible = true;
        return _show.PlayAsync();
    }

    public void OnEmojiClick(int emojiId)
    {
        Log.Verbose($"点击表情 emojiId = {emojiId}");
        // Measured from the last emote that went out, not from the last click: after a send at
        // 10.0, a click at 10.15 is dropped without prolonging the wait, and one at 10.25 is sent.
        if (Clock.Game.Now - _lastSendEmojiTime < BetweenSends) return;
        _lastSendEmojiTime = Clock.Game.Now;
        RestaurantPvpManager.Instance.PKEvent.SendEmoji(emojiId);
        RestaurantPvpDefine.OnSendEmoji.SendEventMessage(emojiId);
        Log.Verbose($"发送表情 emojiId = {emojiId}");
    }
}

public sealed class RestaurantPvpEmojiSelectItem : Button
{
    [Child] readonly Loader _loaderEmoji = null!;

    public void SetData(int emojiId, Action<int> onClick)
    {
        Name = $"Emote{emojiId}";
        _loaderEmoji.Url = RestaurantPvpEmojiSelectPanel.PictureOf(emojiId);
        Click.Set(() => onClick(emojiId));
    }
}
