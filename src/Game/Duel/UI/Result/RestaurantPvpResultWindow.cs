/*
 * Leads through the result of a finished duel in two acts, the summary and the tier, and then
 * leaves the scene or just closes. Initialize fills all parts from the runtime data of
 * RestaurantPvpManager, and OnShown starts PlayAnimation, which carries CurrentPhase forward. Taps
 * reach CloseWindow, which reads the same phase to cut the summary's wait short or to leave. Emoji
 * messages run beside the show, and the opponent's emoji stays in the runtime data until the
 * selection panel is visible. ResultSteps supplies the waits and the start of effects that the
 * parts share.
 */
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Duel;

/// <summary>Closes a duel: first scores and rewards, then what became of the tier. All that it shows is booked already.</summary>
public sealed class RestaurantPvpResultWindow : UIWindowView, IClosableWindow
{
    const string WinEffect = "Assets/Game/Effect/Prefab/GameWin/Effect_UI_GameWin.prefab";

    /// <summary>Seconds for which the summary waits for a tap.</summary>
    const float SummaryTime = 3;

    [Child("CompPlayerInfoContent")] readonly RestaurantPvpResultPlayerInfoContent _playerInfoContent = null!;
    [Child("CompResultContent")] readonly RestaurantPvpResultContent _resultContent = null!;
    [Child("CompRewardContent")] readonly RestaurantPvpRewardContent _rewardContent = null!;
    [Child("CompTierContent")] readonly RestaurantPvpTierContent _tierContent = null!;
    [Child("CompEmojiSelectPanel")] readonly RestaurantPvpEmojiSelectPanel _emojiSelectContent = null!;
    [Child] readonly Graph _graphWinEffect = null!;
    [Child] readonly Text _textContinue = null!;
    [Child] readonly Button _btnTouchPad = null!;
    [Child] readonly Transition _showContinue = null!;
    [Child("Result")] readonly Controller _resultController = null!;

    RestaurantPvpRuntimeData _runtimeData = null!;

    /// <summary>
    /// The phases follow in this order, beginning with the default value. An error during the show
    /// skips ahead to Finished.
    /// </summary>
    public enum Phase { PlayingSummary, SummaryWaits, PlayingTier, Finished }

    public Phase CurrentPhase { get; private set; }

    bool IsWin => _runtimeData.PKResult == RestaurantPvpResult.Win;

    public override Task PreLoad() => AssetsManager.Instance.ProLoadAssetsAsync<ContentNode>([RestaurantPvpResultIncreaseStar.StarPath]);

    /// <summary>
    /// Fails at once without a played duel, as each part below needs its data. The parts load side
    /// by side, and the win effect is loaded only for a win.
    /// </summary>
    public override Task Initialize<T>(T data)
    {
        _runtimeData = RestaurantPvpManager.Instance.RuntimeData ?? throw new InvalidOperationException("No duel has been played");
        Listen<RestaurantPvpDefine.OnSendEmoji>(message => _playerInfoContent.ShowEmojiBubble(message.EmojiId, isSelf: true));
        Listen<RestaurantPvpDefine.ReceivedPlayerEmoji>(_ => OnReceivedPlayerEmoji());
        _btnTouchPad.Click.Add(CloseWindow);
        _resultController.Page = $"{_runtimeData.PKResult}";
        // Whatever is not a win, a tie included, gets the Fail order.
        _emojiSelectContent.InitializeUI(IsWin ? RestaurantPvpEmojiSortType.Win : RestaurantPvpEmojiSortType.Fail);
        _rewardContent.InitializeUI(_runtimeData.GameResultWindowData!);
        return Task.WhenAll(
            _playerInfoContent.InitializeUI(_runtimeData.PKResult),
            _resultContent.InitializeUI(_runtimeData),
            _tierContent.InitializeUI(_runtimeData),
            IsWin ? UiToolkitUtils.CreateObjectToGraph(WinEffect, _graphWinEffect) : Task.CompletedTask);
    }

    public override void OnShown()
    {
        base.OnShown();
        Start(PlayAnimation);
    }

    /// <summary>Also a show that fails ends with the prompt, and the next tap leaves.</summary>
    async Task PlayAnimation()
    {
        try
        {
            await PlaySummary();
            CurrentPhase = Phase.SummaryWaits;
            var goesOnAt = Clock.Game.Now + SummaryTime;
            // Ends on whichever comes first, a tap that changes the phase or the end of the 3
            // seconds. Both lead on to PlayTier.
            await Clock.Game.Until(() => CurrentPhase != Phase.SummaryWaits || Clock.Game.Now >= goesOnAt, this);
            await PlayTier();
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Mistakes.Report($"[RestaurantPvp] The result cannot be shown: {error}");
        }

        await _showContinue.PlayAsync();
        CurrentPhase = Phase.Finished;
    }

    async Task PlaySummary()
    {
        await this.Wait(0.1);
        await _playerInfoContent.PlayAnimation();
        // Not awaited, so the panel comes in while the scores already play.
        Start(ShowEmojiSelectPanel);
        await this.Wait(0.3);
        // The effect is only handed over here; the content calls it between the collision and the
        // title.
        await _resultContent.PlayAnimation(onShowResult: IsWin ? _graphWinEffect.Ignite : null);
        await this.Wait(0.3);
        await _rewardContent.PlayAnimation();
        await _showContinue.PlayAsync();
    }

    async Task PlayTier()
    {
        // After a tap the phase has this value already; when the time has run out it is set here,
        // and further taps have no effect.
        CurrentPhase = Phase.PlayingTier;
        _textContinue.Visible = false;
        _rewardContent.Visible = false;
        await _resultContent.PlayHideScoreDetailAnimation();
        await _tierContent.PlayAnimation();
    }

    /// <summary>A tap or the back key: both wait while something plays.</summary>
    public void CloseWindow()
    {
        // Only changes the phase: PlayAnimation is waiting for that and continues by itself.
        if (CurrentPhase == Phase.SummaryWaits) CurrentPhase = Phase.PlayingTier;
        else if (CurrentPhase == Phase.Finished) JumpScene();
    }

    /// <summary>
    /// In any scene but the game scene closing is enough. In the game scene the connection and the
    /// robot are dealt with first, before the message that asks for the main scene.
    /// </summary>
    void JumpScene()
    {
        _playerInfoContent.ImmediatelyHideEmoji();
        if (SceneManagerUtility.ActiveSceneName != SharedConsts.SceneNameGameScene)
        {
            Close();
            return;
        }

        RestaurantPvpManager.Instance.PKEvent.DisconnectFromServer();
        RestaurantPvpManager.Instance.CheckClearRobot();
        SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameMain);
    }

    /// <summary>
    /// The message goes out only after the panel has fully appeared.
    /// </summary>
    async Task ShowEmojiSelectPanel()
    {
        await _emojiSelectContent.PlayShowAnimation();
        RestaurantPvpDefine.ResultCanShowEmoji.SendEventMessage();
    }

    /// <summary>
    /// Below 1 no emoji is waiting. While the panel is hidden the value is kept, and once shown it
    /// is cleared, so that the next message does not repeat it.
    /// </summary>
    void OnReceivedPlayerEmoji()
    {
        if (!_emojiSelectContent.Visible || _runtimeData.WaitDisplayOpponentEmoji < 1) return;
        _playerInfoContent.ShowEmojiBubble(_runtimeData.WaitDisplayOpponentEmoji, isSelf: false);
        _runtimeData.ClearWaitDisplayOpponentEmoji();
    }
}

/// <summary>The steps that all parts of the result are made of.</summary>
static class ResultSteps
{
    /// <summary>Ends with its owner.</summary>
    public static Clock.Wait Wait(this IOwner owner, double seconds) => Clock.Game.Delay(seconds, owner);

    /// <summary>Shows an effect that was loaded in advance, from its first particle.</summary>
    public static void Ignite(this Graph graph)
    {
        // The particles are cleared and restarted because they may have run unseen since loading.
        // With nothing loaded the list is empty and the loop does nothing.
        graph.Visible = true;
        foreach (var particles in graph.Shown?.Target?.GetAll<Particles>() ?? [])
        {
            particles.Stop(clear: true);
            particles.Play();
        }
    }
}
