/*
 * Keeps the score that cards brought to each goal, and routes a card's score to the count behind
 * its goal. AddSkillScore only notes the cards' share, while AddGoalScore only changes the count,
 * through the abstract methods that a subclass supplies; neither calls the other.
 */
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>What the player's and the robot's counts of a level have in common: how cards add to their goals.</summary>
public abstract class GoalCounts(LevelInfo levelInfo, PlayerType side)
{
    readonly Dictionary<LevelGoal, float> _skillScores = [];

    protected LevelInfo Info => levelInfo;

    /// <summary>The part of a goal that cards have brought.</summary>
    public int GetSkillScore(LevelGoal goalType) => (int)_skillScores.GetValueOrDefault(goalType);

    public int GetCurrentLevelGoalSkillScore() => GetSkillScore(levelInfo.LevelGoal);

    /// <summary>
    /// The sum keeps its fraction and is cut only when read, so two scores of 0.5 make 1, not 0.
    /// </summary>
    public void AddSkillScore(LevelGoal goalType, float score) => _skillScores[goalType] = _skillScores.GetValueOrDefault(goalType) + score;

    public void AddGoalScore(LevelGoal goalType, float score)
    {
        // Likes, dishes and hearts lose their fraction at each call, so 1.5 adds 1; gold and tips
        // keep it.
        switch (goalType)
        {
            case LevelGoal.Gold: AddDishGold(score); break;
            case LevelGoal.Like: AddLikeCount((int)score); break;
            case LevelGoal.Dish: AddDishCount((int)score); break;
            case LevelGoal.Heart: AddHeartCount((int)score); break;
            case LevelGoal.Tips: AddTipGolds(score); break;
        }
        // Comes after the switch, so that a listener reads the count with the card's score in it.
        if (goalType == levelInfo.LevelGoal) LevelEventDefine.LevelGoalChangedByCard.SendEventMessage(side);
    }

    public abstract void AddDishGold(float value);

    public abstract void AddTipGolds(float value);

    public abstract void AddLikeCount(int value);

    public abstract void AddDishCount(int value);

    public abstract void AddHeartCount(int value);
}
