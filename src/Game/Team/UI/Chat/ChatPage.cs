/*
 * Shows the messages that the manager holds and pulls more of them on demand. The first Show loads
 * them through InitializedMessageData, later ones only redraw, and pulling at the top runs
 * PullOlder. All of these and the change events end in RefreshChatList, which rebuilds _messages
 * and then the list's count. Three flags steer this: whether the first load succeeded, whether a
 * pull is running, and whether redrawing is held back while a gift box flies out of a row.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Protocol;
using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

/// <summary>The team's chat, the newest message at the bottom.</summary>
public sealed class ChatPage : MainPageBase
{
    const float RoomAbove = 40;

    /// <summary>The bottom bar lies over the list's end.</summary>
    const float RoomBelow = 320;

    /// <summary>
    /// Serves in IsChatListBottomMost both as the least position and as the measure of how far from
    /// the end still counts as near.
    /// </summary>
    const float NearBottom = 150;

    [Child] readonly ChatPageTeamInfo _compTeamInfo = null!;
    [Child] readonly EmojiSelectPanel _compEmojiSelectPanel = null!;
    [Child] readonly ChatPageBottomButtonContent _compBottomButtonContent = null!;
    [Child("CompBottomButtonContent/BtnEmoji")] readonly Button _btnEmoji = null!;
    [Child] readonly TeamCompLoading _compLoading = null!;
    [Child] readonly VirtualList _listChat = null!;
    [Child] readonly ListState _compState = null!;
    [Child] readonly UIComponent _compFailed = null!;
    [Child("CompFailed/BtnRetry")] readonly Button _btnRetry = null!;

    /// <summary>The rows; the first and the last are null and only make room.</summary>
    List<Message?> _messages = [];

    bool _isInitializedMessageData;
    /// <summary>
    /// Shared by the first load and PullOlder, so that only one of them waits for the server at a
    /// time.
    /// </summary>
    bool _isPullingData;
    bool _isProhibitRefreshingChatList;

    protected override void OnConstruct()
    {
        _listChat.ItemProvider = index => Package + ItemOf(_messages[index]);
        _listChat.ItemRenderer = RenderItem;
        // A stored message is known by its id, which outlasts a rebuild of _messages; one without
        // a positive id is known by its own object.
        _listChat.ItemKey = index => _messages[index] is { MsgId: > 0 } stored ? stored.MsgId : _messages[index];
        PullHeader.OnPull(_listChat, PullOlder);
        _btnRetry.Click.Add(() => Start(InitializedMessageData));
        TouchBegin.Add(() =>
        {
            // The emoji button is left out because its click toggles the panel: hidden here at the
            // touch, the panel would be opened again by the click.
            if (!UiToolkitUtils.CheckTouchTarget(_btnEmoji)) _compEmojiSelectPanel.OnTouchBegin();
        });
        // The position is judged before the list grows, since the argument is evaluated first.
        // Someone reading older messages is not pulled down unless the message asks for it.
        Listen<TeamEventDefine.MessageListChanged>(message =>
            RefreshChatList(message.IsDisplayNewestMessage || IsChatListBottomMost(), isAnim: true));
        Listen<TeamEventDefine.UpdateTeamNotice>(_ => _compTeamInfo.UpdateNoticeUI());
        Listen<TeamEventDefine.GetUserProfileSuccess>(message =>
        {
            // Only rows that exist now need this; rows rendered later ask the manager for the
            // profile themselves.
            foreach (var item in _listChat.Children.OfType<MessageItemBase>()) item.UpdateUserProfile(message.UserProfile);
        });
        Listen<TeamEventDefine.ProhibitRefreshingChatList>(_ => _isProhibitRefreshingChatList = true);
        Listen<TeamEventDefine.AllowRefreshingChatList>(_ =>
        {
            _isProhibitRefreshingChatList = false;
            // Changes that came during the ban were not drawn, so this catches up with them.
            RefreshChatList();
        });
    }

    public override void Initialize()
    {
        Reset();
        _listChat.ItemCount = 0;
        _compLoading.Hide(false);
        _compEmojiSelectPanel.Visible = false;
    }

    /// <summary>
    /// Forgets the first load, so the next Show pulls again, and lifts a ban that was never ended.
    /// </summary>
    public override void Reset()
    {
        _isInitializedMessageData = false;
        _isPullingData = false;
        _isProhibitRefreshingChatList = false;
    }

    public override void Show()
    {
        _compTeamInfo.RefreshUI();
        _compBottomButtonContent.RefreshUI(_compEmojiSelectPanel.Toggle);
        if (_isInitializedMessageData) RefreshChatList();
        else Start(InitializedMessageData);
    }

    /// <summary>Whether the input in one of the chat's fields ends because the chat has gone, or by a touch outside it.</summary>
    internal static bool IsLeft(UIObject field)
    {
        // Climbs from the field to its page; it ends at null when the field no longer hangs in
        // one, which counts as left.
        var page = field.Parent;
        while (page is not (ChatPage or null)) page = page.Parent;
        if (page is not { IsShownInTree: true }) return true;
        // Without a touch target the input ended in another way, for instance by submitting, and
        // that does not count as leaving.
        return Game.Current.Stage.TouchTarget != null && !UiToolkitUtils.CheckTouchTarget(page);
    }

    async Task InitializedMessageData()
    {
        if (_isPullingData) return;
        _compFailed.Visible = false;
        _compLoading.Show("");
        _isPullingData = true;
        var isLoaded = await Manager.PullMessageData();
        _isPullingData = false;
        if (IsDisposed) return;
        _compLoading.Hide(true);
        // The player may have left the team during the wait.
        if (!Manager.IsJoinedTeam) return;
        _isInitializedMessageData = isLoaded;
        // The failure notice appears only over an empty list; messages that are already shown stay
        // readable.
        _compFailed.Visible = !isLoaded && _listChat.ItemCount == 0;
        if (!isLoaded) return;
        RefreshChatList(isDisplayNewestMessage: true);
        _compTeamInfo.UpdateNoticeUI();
    }

    async Task PullOlder()
    {
        if (_isPullingData) return;
        // After a failed first load, pulling the list repeats that load, as there is nothing yet
        // to be older than.
        if (!_isInitializedMessageData)
        {
            await InitializedMessageData();
            return;
        }
        _isPullingData = true;
        var hasMore = await Manager.PullMoreMessageData();
        _isPullingData = false;
        if (IsDisposed || !hasMore) return;
        RefreshChatList();
        _compTeamInfo.UpdateNoticeUI();
    }

    void RefreshChatList(bool isDisplayNewestMessage = false, bool isAnim = false)
    {
        if (_isProhibitRefreshingChatList || !Manager.IsJoinedTeam) return;
        // Replaced before ItemCount is set, because the list's callbacks index into it. Five
        // messages make seven rows, and the two empty ones are taken off again for the state.
        _messages = [null, .. Manager.GetMessages(), null];
        _compFailed.Visible = false;
        _compState.ShowCount(_messages.Count - 2);
        _listChat.ItemCount = _messages.Count;
        // Comes last, since the end to scroll to depends on the new count.
        if (isDisplayNewestMessage) _listChat.Pane.ScrollToBottom(isAnim);
    }

    /// <summary>Judged by where the list is heading, so that a burst of messages does not leave the reader behind.</summary>
    bool IsChatListBottomMost()
    {
        // The tolerance is a share that shrinks with length. At 3000 the share must be at least 1
        // - 150/3000 = 0.95: a range of 3100 gives 0.97 and counts as near, 3200 gives 0.94 and
        // does not. Up to 150 the bound would be zero or less and let everything pass, hence the
        // first test.
        var place = _listChat.Pane.Destination.Y;
        return _listChat.Pane.IsAtBottom || (place > NearBottom && place / _listChat.Pane.Range.Y >= 1 - NearBottom / place);
    }

    /// <summary>
    /// A null message marks one of the two end rows, told apart by the index. An item that is no
    /// MessageItemBase shrinks to nothing.
    /// </summary>
    void RenderItem(int index, UIComponent item)
    {
        if (_messages[index] is not { } message) item.Height = index == 0 ? RoomAbove : RoomBelow;
        else if (item is MessageItemBase row) row.SetData(message);
        else item.Height = 0;
    }

    static string ItemOf(Message? message)
    {
        var isOwn = message?.SenderId == Manager.SelfUserId;
        return message?.MsgType switch
        {
            MsgTypes.TEXT => isOwn ? "CompSelfChatMessageItem" : "CompOtherChatMessageItem",
            MsgTypes.EMOJI => isOwn ? "CompSelfEmojiMessageItem" : "CompOtherEmojiMessageItem",
            MsgTypes.MEMBER_CHANGE => "CompMemberChangeMessageItem",
            MsgTypes.HELP_REQUEST => "CompRequestHelpMessageItem",
            MsgTypes.TEAM_LEVEL_UP => "CompTeamLevelUpMessageItem",
            MsgTypes.DONATE => "CompDonationCardMessageItem",
            MsgTypes.WELCOME => "CompWelcomeMessageItem",
            _ => "CompEmptyMessageItem",
        };
    }
}
