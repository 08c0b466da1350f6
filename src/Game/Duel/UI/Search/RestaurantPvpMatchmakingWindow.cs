/*
 * Leads the player from the search for an opponent to the game scene. OnShown starts the search
 * once, and from then on events from the duel connection drive the window: a match fills in both
 * players, level data shows the restaurant and, after a short delay, jumps to the scene. The
 * status and _isEntering are shared by all these paths and decide which late events still count.
 * Failures meet in ShowMatchmakingError, whose dialog ends in StopMatching, the way out that also
 * serves the cancel button.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Duel;

/// <summary>
/// The window moves from None to Matching, then to Success or Fail. Success can still turn into
/// Fail until the jump to the scene has begun.
/// </summary>
public enum RestaurantPvpMatchmakingStatus { None = 0, Matching = 1, Success = 2, Fail = 3 }

/// <summary>Searches for an opponent, shows both players and their restaurant, and leads into the kitchen.</summary>
public sealed class RestaurantPvpMatchmakingWindow : UIWindowView, IClosableWindow
{
    const float BeforeKitchen = 3;

    [Child("CompSelfInfo")] readonly RestaurantPvpPlayerInfo _selfPlayerInfo = null!;
    [Child("CompOpponentInfo")] readonly RestaurantPvpPlayerInfo _opponentPlayerInfo = null!;
    [Child("CompMatchmakingInfo")] readonly RestaurantPvpMatchmakingInfo _matchmakingInfo = null!;
    [Child("CompHint")] readonly RestaurantPvpMatchmakingHint _matchmakingTips = null!;
    [Child("CompEmojiSelectPanel")] readonly RestaurantPvpEmojiSelectPanel _emojiSelectPanel = null!;
    [Child] readonly Graph _graphLine = null!;
    [Child] readonly Transition _showPlayer = null!;

    DateTime _startMatchmakingTime;
    RestaurantPvpMatchmakingStatus _matchmakingStatus;
    bool _isEntering;

    static RestaurantPvpManager Duels => RestaurantPvpManager.Instance;

    public override Task Initialize<T>(T data)
    {
        Listen<RestaurantPvpDefine.MatchmakingSuccess>(_ => Start(MatchmakingSuccess));
        Listen<RestaurantPvpDefine.ReceivedLevelData>(_ => Start(ReceivedLevelData));
        Listen<RestaurantPvpDefine.OnLoginFailedEvent>(_ => ShowMatchmakingError());
        Listen<RestaurantPvpDefine.OnCloseEvent>(_ => ShowMatchmakingError());
        Listen<RestaurantPvpDefine.OnConnectionErrorEvent>(_ => ShowMatchmakingError());
        Listen<RestaurantPvpDefine.ReceivedSessionEnd>(_ => ShowMatchmakingError());
        Listen<RestaurantPvpDefine.OnSendEmoji>(message => _selfPlayerInfo.ShowEmojiBubble(message.EmojiId));
        Listen<RestaurantPvpDefine.ReceivedPlayerEmoji>(_ => OnReceivedPlayerEmoji());
        _emojiSelectPanel.InitializeUI(RestaurantPvpEmojiSortType.Matchmaking);
        return Task.WhenAll(_matchmakingInfo.Initialize(StopMatching), DuelEffects.Create("MatchmakingLineEffect", _graphLine));
    }

    public override void OnShown()
    {
        base.OnShown();
        // Only the first showing starts a search; when the window is shown again, the status is no
        // longer None.
        if (_matchmakingStatus == RestaurantPvpMatchmakingStatus.None) Start(StartMatchmaking);
    }

    public void CloseWindow()
    {
        // A request to close counts as a cancel, and is ignored while the cancel button is hidden.
        if (_matchmakingInfo.IsCanClickCancelButton) StopMatching();
    }

    async Task StartMatchmaking()
    {
        _matchmakingStatus = RestaurantPvpMatchmakingStatus.Matching;
        _startMatchmakingTime = TimeKit.GetServerTimeUtc();
        // Started beside the counter and not awaited, so the time runs while the request is still
        // open.
        Start(SendMatchmakingRequest);
        _matchmakingInfo.SetCancelButtonVisibleStatus(true);
        // Any change of status ends the counter, at the latest one second later. These seconds are
        // only for display; the time stored with the duel comes from the server clock.
        for (var seconds = 0; _matchmakingStatus == RestaurantPvpMatchmakingStatus.Matching; seconds++)
        {
            _matchmakingInfo.SetMatchmakingTime(seconds);
            await Clock.Game.Delay(1, this);
        }
    }

    async Task SendMatchmakingRequest()
    {
        if (!await Duels.StartMatchmaking()) ShowMatchmakingError();
    }

    async Task MatchmakingSuccess()
    {
        // Both sides are loaded before anything is switched over, so the two players appear
        // together.
        await Task.WhenAll(
            _selfPlayerInfo.Initialize(isSelf: true, isLeft: false), _opponentPlayerInfo.Initialize(isSelf: false, isLeft: true));
        await Clock.Game.Frames(3, this);
        _matchmakingInfo.OnMatchmakingSuccess();
        _matchmakingTips.Visible = false;
        _selfPlayerInfo.Visible = _opponentPlayerInfo.Visible = true;
        _showPlayer.Play();
        SEManager.Instance.Play(SoundEffect.PvpMatchmakingSuccess);
        await _emojiSelectPanel.PlayShowAnimation();
    }

    async Task ReceivedLevelData()
    {
        // Drops level data that comes a second time or after a cancel, so the jump below is not
        // prepared twice.
        if (_matchmakingStatus != RestaurantPvpMatchmakingStatus.Matching) return;
        var duel = Duels.RuntimeData!;
        duel.SetMatchmakingTime((int)Math.Round((TimeKit.GetServerTimeUtc() - _startMatchmakingTime).TotalSeconds));
        // Set before the first await, so that a repeated event is already turned away while the
        // restaurant is being shown.
        _matchmakingStatus = RestaurantPvpMatchmakingStatus.Success;
        await _matchmakingInfo.SetMatchmakingData(duel.LevelEntry!.Region);
        await Clock.Game.Delay(BeforeKitchen, this);
        JumpGameScene();
    }

    void JumpGameScene()
    {
        // The connection can be lost during the three seconds of waiting. If an error event has
        // already reported that, the call below returns without a second dialog.
        if (!Duels.PKEvent.IsConnectedToServer)
        {
            ShowMatchmakingError();
            return;
        }
        _isEntering = true;   // from here on the kitchen answers for the connection
        LevelInfo.Current.LevelEntry = Duels.RuntimeData!.LevelEntry!;
        // The cards are recorded as used only here, once the connection check has passed, so a
        // search that fails or is cancelled sends no such event.
        foreach (var card in Duels.UsedCardIds) UserEventDefine.UsedCard.SendEventMessage(card, nameof(RestaurantPvpMatchmakingWindow), 1);
        GameSave.StoreCacheFile(saveToCache: true);   // a duel that is broken off costs its card too
        SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameGameScene);
    }

    void OnReceivedPlayerEmoji()
    {
        // Zero or less means that no emoji is waiting. The value is cleared after it is shown, so
        // that the same one does not appear again.
        if (Duels.RuntimeData is not { WaitDisplayOpponentEmoji: > 0 } duel) return;
        _opponentPlayerInfo.ShowEmojiBubble(duel.WaitDisplayOpponentEmoji);
        duel.ClearWaitDisplayOpponentEmoji();
    }

    void StopMatching()
    {
        // Once the jump has begun, a late cancel or dialog callback must not stop the duel.
        if (_isEntering || IsClose) return;
        // Set before the connection is stopped, so that a close event caused by the stop itself
        // does not open the error dialog.
        _matchmakingStatus = RestaurantPvpMatchmakingStatus.Fail;
        Duels.StopMatchmaking();
        _selfPlayerInfo.ImmediatelyHideEmoji();
        _opponentPlayerInfo.ImmediatelyHideEmoji();
        Close();
    }

    void ShowMatchmakingError()
    {
        // One lost connection can raise several of the events listened to. The first sets Fail and
        // the others end here, so only one dialog opens.
        if (IsDisposed || _isEntering || _matchmakingStatus == RestaurantPvpMatchmakingStatus.Fail) return;
        _matchmakingStatus = RestaurantPvpMatchmakingStatus.Fail;
        UIWindowHelper.Open(nameof(CommonTipsWindow), new CommonTipsWindowData
        {
            Title = StringUtils.GetLocalizedString("RESTAURANT_PVP_MATCH_FAILED"),
            Tips = StringUtils.GetLocalizedString("RESTAURANT_PVP_NO_RIVAL"),
            Picture = CommonTipsWindow.SadHost,
            ShowConfirmButton = true,
            CloseCallback = StopMatching,
        });
    }
}
