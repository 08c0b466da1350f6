/*
 * Shows how far the level's goal has come. FlyGoalTarget sends an icon off by DisplayGetGoal; its
 * callback plays the landing sound and, for the icon that carries the update, calls
 * OnFlyGoalTargetEnd. In CompSinglePlayerScores this leads to Update, which counts the text up to
 * the level's total and sends LevelGoalChangedForSinglePlayer, to which the score bar listens. A
 * goal changed by a card reaches Update without any flight.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>What a level's goal has reached. It counts up when the first icon of a batch has flown in.</summary>
public abstract class CompScores : AbstractUIComponent
{
    const float CountTime = 1;
    const float SwellScale = 1.2f;

    [Child("IconScore")] readonly Loader _loaderGoalIcon = null!;
    [Child] readonly Text _textSelfScore = null!;

    public Loader LoaderGoalIcon => _loaderGoalIcon;

    public Text TextSelfScore => _textSelfScore;

    protected static LevelManager? Level => LevelManager.Instance;

    public virtual void Init()
    {
        _loaderGoalIcon.Url = LevelInfo.Current.LevelGoal.IconUrl();
        _textSelfScore.Value = "0";
    }

    /// <param name="initPos">Where it was earned, in units of the interface's root.</param>
    /// <param name="updateGoal">The number follows when this icon lands; the others only fly along.</param>
    public abstract void FlyGoalTarget(Vector2 initPos, bool updateGoal, PlayerType playerType);

    protected abstract void OnFlyGoalTargetEnd(PlayerType playerType);

    protected void FlyGoalTarget(Vector2 initPos, UIObject target, bool updateGoal, PlayerType playerType) =>
        LevelEventDefine.DisplayGetGoal.SendEventMessage(initPos, target, _loaderGoalIcon, () =>
        {
            // The level or this component may be gone by the time the icon lands; then there is
            // neither sound nor count.
            if (IsDisposed || Level == null) return;
            SEManager.Instance.Play(LandingSound(Level.LevelGoal));
            if (updateGoal) OnFlyGoalTargetEnd(playerType);
        });

    static SoundEffect LandingSound(LevelGoal goal) => goal switch
    {
        LevelGoal.Like or LevelGoal.Heart => SoundEffect.GoalLikeAndHeart,
        LevelGoal.Dish => SoundEffect.GoalDish,
        _ => SoundEffect.Gold,
    };

    protected static void UpdateValue(int startValue, Text textField, int endValue)
    {
        // A count that still runs would go on writing the same text. The new one begins at
        // startValue, whatever number is on show.
        Game.Current.Tweens.Kill(textField);
        textField.Count(startValue, endValue, CountTime).WithLevel(textField);
        textField.Swell(SwellScale, CountTime).WithLevel(textField);
    }
}

/// <summary>The score of a player who cooks alone.</summary>
public sealed class CompSinglePlayerScores : CompScores
{
    /// <summary>
    /// The total that the last update led to, and so the start of the next count.
    /// </summary>
    int _selfOriginValue;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        Listen<LevelEventDefine.LevelGoalChangedByCard>(_ => Update());
    }

    public override void Init()
    {
        base.Init();
        _selfOriginValue = 0;
    }

    public override void FlyGoalTarget(Vector2 initPos, bool updateGoal, PlayerType playerType) =>
        FlyGoalTarget(initPos, LoaderGoalIcon, updateGoal, playerType);

    protected override void OnFlyGoalTargetEnd(PlayerType playerType) => Update();

    /// <summary>
    /// Reads the level's total instead of adding up icons, so one update is enough for a batch:
    /// with 40 stored and a total of 65, the text counts from 40 to 65.
    /// </summary>
    void Update()
    {
        if (Level is not { } level) return;
        var (start, end) = (_selfOriginValue, level.LevelGoalReached);
        // Moved on at once, not when the count is done, so an update in mid-count starts from the
        // earlier end.
        _selfOriginValue = end;
        UpdateValue(start, TextSelfScore, end);
        LevelEventDefine.LevelGoalChangedForSinglePlayer.SendEventMessage(start, end);
    }
}
