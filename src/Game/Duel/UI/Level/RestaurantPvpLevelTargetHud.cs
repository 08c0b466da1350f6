/*
 * Draws both players' strips, the score bar between them and the clock, and hands out parts of
 * itself through Card, Score and Chef. InitializeUI comes first, because it records the bar's
 * resting X and the homes of the parts that can be lifted. Two motions then act on the bar
 * independently: PlayScoreChangeAnimation tweens its value, and the confrontation loop shakes its
 * X until it is stopped. Double score makes that shake and its effect run twice as fast.
 */
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Duel;

/// <summary>The head of a duel's screen: both players, the bar that they push to and fro, and the clock.</summary>
public sealed class RestaurantPvpLevelTargetHud : AbstractUIComponent, IDuelDisplay
{
    const float Even = 0.5f;
    const float BarMoves = 0.2f, BarReturns = 0.1f, ClashScale = 111;

    [Child("CompSelfInfo")] readonly RestaurantPvpLevelPlayerInfo _selfPlayerInfo = null!;
    [Child("CompOpponentInfo")] readonly RestaurantPvpLevelPlayerInfo _opponentPlayerInfo = null!;
    [Child("CompProgressBar/ProgressBarScore")] readonly ProgressBar _progressBarScore = null!;
    [Child("CompProgressBar/ProgressBarScore/bar")] readonly UIObject _ownShare = null!;
    [Child("CompProgressBar/ProgressBarScore/GraphEffect")] readonly Graph _graphProgressBarEffect = null!;
    [Child("CompProgressBar/CompDoubleScoreEffect/GraphDoubleScoreEffect")] readonly Graph _graphDoubleScoreEffect = null!;
    [Child("CompTime/TextTime")] readonly Text _textTime = null!;

    /// <summary>Where the parts belong that a card's effect lifts above its curtain.</summary>
    readonly Dictionary<UIObject, (UIComponent Parent, int Index)> _homes = [];

    SkeletalAnimator? _confrontationEffect, _doubleScoreEffect;
    Tween? _barMove;
    int _shownSeconds = -1;
    float _currentSelfProgressBarValue = Even, _progressBarSourcePosX;
    bool _isShowrConfrontationEffect, _isDoubleScoreStatus;

    public RestaurantPvpLevelPlayerInfo SelfPlayerInfo => _selfPlayerInfo;

    public RestaurantPvpLevelPlayerInfo OpponentPlayerInfo => _opponentPlayerInfo;

    public async Task InitializeUI()
    {
        _progressBarSourcePosX = _progressBarScore.X;
        SetProgressBarValue(Even);
        // Covers the hud itself and both cards. They are recorded before an effect has moved them,
        // since RestoreGObject puts back only what it finds here.
        foreach (var part in (UIObject[])[this, Card(PlayerType.Player), Card(PlayerType.Opponent)])
            _homes[part] = (part.Parent!, part.Parent!.IndexOf(part));
        await Task.WhenAll(_selfPlayerInfo.InitializeUI(isSelf: true), _opponentPlayerInfo.InitializeUI(isSelf: false));
        _confrontationEffect = await DuelEffects.Create("ProgressBarConfrontationEffect", _graphProgressBarEffect, ClashScale);
        _doubleScoreEffect = await DuelEffects.Create("ProgressBarDoubleScoreEffect", _graphDoubleScoreEffect);
        _graphDoubleScoreEffect.Visible = false;
    }

    public UIObject Card(PlayerType side) => Strip(side).LoaderCard;

    public Text Score(PlayerType side) => Strip(side).TextScore;

    public UIObject Chef(PlayerType side) => Strip(side).Stand;

    public void RestoreGObject(UIObject? part)
    {
        // Does nothing for null, for a part without a recorded home or one that is already there,
        // and once the hud is disposed, so a caller need not know whether the part was lifted.
        if (part != null && !IsDisposed && _homes.TryGetValue(part, out var home) && part.Parent != home.Parent)
            UiToolkitUtils.AddChildWithWorldPosition(home.Parent, part, home.Index);
    }

    public void UpdateTimeText(float value)
    {
        // Rounds up, so 9.2 shows as 10, and 0 appears only when no time is left. The text is
        // rewritten when the whole second changes, not on each update.
        var seconds = (int)MathF.Ceiling(value);
        if (seconds == _shownSeconds) return;
        _shownSeconds = seconds;
        _textTime.Value = TimeKit.GetLeftTimeText(seconds, DateTimeFormat.Colon_NotShowHours);
    }

    public void UpdateOpponentConnectStatus() =>
        _opponentPlayerInfo.SetDisconnectTipsStatus(RestaurantPvpManager.Instance.RuntimeData!.OpponentIsDisconnect);

    public void RoleEnterAndFlyCard(Loader selfSourceCard, Loader opponentSourceCard)
    {
        _opponentPlayerInfo.RoleEnterAndFlyCard(opponentSourceCard);
        _selfPlayerInfo.RoleEnterAndFlyCard(selfSourceCard);
    }

    public void PlayScoreChangeAnimation(int selfScore, int opponentScore)
    {
        _selfPlayerInfo.DynamicChangeValue(selfScore);
        _opponentPlayerInfo.DynamicChangeValue(opponentScore);
        var share = ResultScoreProgressBarStage.GetProgressBarValue(selfScore, opponentScore);
        if (share == _currentSelfProgressBarValue) return;
        _currentSelfProgressBarValue = share;
        _barMove?.Kill();
        _barMove = Tween.Value((float)_progressBarScore.Value, share, BarMoves, SetProgressBarValue).SetEase(Ease.Linear).SetTarget(this);
    }

    public void SetProgressBarValue(float value)
    {
        _progressBarScore.Value = value;
        // Keeps the clash effect where the player's own part of the bar ends: a part at X 10 with
        // a width of 200 puts it at 210. The value is set first, so that the effect follows the
        // new width.
        _graphProgressBarEffect.X = _ownShare.X + _ownShare.Width;
    }

    public void PlayProgressBarConfrontationEffect() => Start(async () =>
    {
        _isShowrConfrontationEffect = true;
        while (_isShowrConfrontationEffect)
        {
            var way = 3 + 7 * Game.Current.LookRandom.NextSingle();
            // Longer steps take more time: a way of 3 gives 0.11 seconds, 5 gives 0.15, and from
            // 7.5 up it stays at 0.2. Double score halves these.
            var seconds = Math.Clamp(0.02f * way + 0.05f, 0.1f, 0.2f) / (_isDoubleScoreStatus ? 2 : 1);
            // A bar to the right of its rest steps left, otherwise right, so it hovers and does
            // not drift: from a rest at 100, steps of 5, 7 and 4 lead to 105, 98 and 102.
            MoveBar(_progressBarScore.X + (_progressBarScore.X > _progressBarSourcePosX ? -way : way), seconds);
            await Clock.Game.Delay(seconds, this);
        }
    });

    public void StopProgressBarConfrontationEffect(bool returnToOriginalPosition)
    {
        _isShowrConfrontationEffect = false;
        // Ends the step in progress, as the loop sees the flag only after its delay. The score's
        // move has the hud as its target, not the bar, so it runs on.
        Game.Current.Tweens.Kill(_progressBarScore);
        if (returnToOriginalPosition) MoveBar(_progressBarSourcePosX, BarReturns);
    }

    public void SetDoubleScoreStatus(bool isDoubleScore)
    {
        if (isDoubleScore == _isDoubleScoreStatus) return;
        _isDoubleScoreStatus = isDoubleScore;
        _confrontationEffect?.SetTimeScale(isDoubleScore ? 2 : 1);
        _graphDoubleScoreEffect.Visible = isDoubleScore;
        if (isDoubleScore) _doubleScoreEffect?.PlaySkeletalClip("animation", isLoop: true);
    }

    RestaurantPvpLevelPlayerInfo Strip(PlayerType side) => side == PlayerType.Player ? _selfPlayerInfo : _opponentPlayerInfo;

    void MoveBar(float to, float seconds) =>
        Tween.Value(_progressBarScore.X, to, seconds, x => _progressBarScore.X = x).SetTarget(_progressBarScore);
}
