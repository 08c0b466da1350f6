/*
 * Runs the score bar and the side goal of a level that one player cooks alone. InitUI sets the bar
 * up from the current level; after that each LevelGoalChangedForSinglePlayer message starts a
 * tween towards the new value, and the tween's own steps light the stars as the bar passes them.
 * The side goal is refreshed apart from this, through UpdateSideGoal.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>The display of a player who cooks alone: a bar that lights its stars as the goal grows.</summary>
public sealed class CompGameTargetHudWithSinglePlayer : CompGameTargetHud
{
    const float FillTime = 1;

    Tween? _progressTweener;
    /// <summary>
    /// Where the running or last tween ends, in the bar's units.
    /// </summary>
    float _progressEnd;

    [Child] readonly CompSideGoal _compSideGoal = null!;
    [Child] readonly UIComponent _compBonusRule = null!;
    [Child("GoalProgress")] readonly ProgressBar _progressBar = null!;
    [Child("GoalProgress/CompGoal_1")] readonly CompGoalStep _firstStar = null!;
    [Child("GoalProgress/CompGoal_2")] readonly CompGoalStep _secondStar = null!;
    [Child("GoalProgress/CompGoal_3")] readonly CompGoalStep _thirdStar = null!;

    StarSteps _steps = new([]);

    /// <summary>Stars lit so far; they stay lit.</summary>
    int _levelScore;

    protected override async Task InitUI()
    {
        await base.InitUI();
        InitLevelScoreBar();
        await CompSelfRole.InitUI(PlayerType.Player, isDisplayName: false);
    }

    protected override void InitSideGoal()
    {
        _compSideGoal.Init(SideGoal);
        UpdateSideGoal(SideGoal, PlayerType.Player);
    }

    void InitLevelScoreBar()
    {
        _steps = new(LevelInfo.Current.LevelScore);
        _progressBar.Visible = !LevelInfo.Current.IsSpecialRuleLevel;
        _compBonusRule.Visible = LevelInfo.Current.IsSpecialRuleLevel;
        _progressBar.Value = 0;
        foreach (var star in Stars) star.Visible = false;
        // Thresholds sit flush right: with two of them, i = 0 gives Stars[^2], the second star,
        // and i = 1 gives Stars[^1], the third, while the first stays hidden. The bar has room for
        // three at most.
        for (var i = 0; i < _steps.Count; i++) Stars[^(_steps.Count - i)].Show(_steps.Thresholds[i]);
    }

    CompGoalStep[] Stars => [_firstStar, _secondStar, _thirdStar];

    protected override void RegisterMessages()
    {
        base.RegisterMessages();
        Listen<LevelEventDefine.LevelGoalChangedForSinglePlayer>(message =>
        {
            if (_progressBar.Visible) UpdateLevelScoreBar(message.EndValue);
        });
    }

    void UpdateLevelScoreBar(int value)
    {
        var (start, end) = ((float)_progressBar.Value, _steps.BarPosition(value));
        if (end == _progressEnd) return;   // it is on its way there
        _progressEnd = end;
        // The new tween sets out from what the bar shows now, so the old one has to stop, or both
        // would write the value.
        _progressTweener?.Kill();
        _progressTweener = Tween.Value(start, end, FillTime, position =>
        {
            _progressBar.Value = position;
            LightStars(_steps.Passed(position));
        }).SetEase(Ease.Linear).WithLevel(_progressBar);
    }

    void LightStars(int passed)
    {
        // A loop, because one step of the tween can pass two thresholds at once, and both stars
        // must light.
        for (; _levelScore < passed; _levelScore++)
        {
            // Aligned right as in InitLevelScoreBar: with two steps the first star to light is 3 -
            // 2 + 0 = 1, the middle one.
            var place = Stars.Length - _steps.Count + _levelScore;
            Stars[place].Light(place);
        }
    }

    protected override void UpdateSideGoal(SideGoal sideGoal, PlayerType playerType)
    {
        if (sideGoal == SideGoal && LevelManager.Instance is { } level) _compSideGoal.RefreshValue(SideGoalValue(level));
    }

    protected override CompSideGoal PlayerSideGoal => _compSideGoal;
}
