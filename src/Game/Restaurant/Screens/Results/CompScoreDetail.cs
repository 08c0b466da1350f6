/*
 * Splits the gold a player earned in a level into lines of title, dots and number.
 * CompScoreDetailContent.Initialize reads the totals through GoldOf, from the player's own run or
 * the robot's, and hands each share to a CompScoreDetail row, which lays itself out. Each
 * Initialize empties the list and fills it anew if the level's goal is gold.
 */
using System.Globalization;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>Where a score came from, in the order in which a duel's result tells it.</summary>
public enum ResultScoreDetailType { Skill = 0, Tips = 1, Combo = 2, Earnings = 3 }

static class ResultScoreDetailTitles
{
    public static string Title(this ResultScoreDetailType type) => Game.Current.Localise(type switch
    {
        ResultScoreDetailType.Skill => "RESTAURANT_PVP_ABILITY",
        ResultScoreDetailType.Tips => "RESTAURANT_PVP_TIPS",
        ResultScoreDetailType.Combo => "RESTAURANT_PVP_COMBO",
        _ => "RESTAURANT_PVP_EARNINGS",
    });
}

/// <summary>Where the gold of a level came from. Levels with another goal have no such list.</summary>
public sealed class CompScoreDetailContent : AbstractUIComponent
{
    [Child] readonly List _listScoreDetail = null!;

    /// <param name="Dishes">What cards brought included.</param>
    readonly record struct Gold(int Dishes, int Tips, int Combos, int Cards);

    public void Initialize(DisplayPlayerType playerType)
    {
        Visible = LevelManager.Instance?.LevelGoal == LevelGoal.Gold;
        // Emptied before the early return, so a list that gets hidden keeps no rows from an
        // earlier level.
        _listScoreDetail.ReturnAll();
        if (!Visible) return;
        var gold = GoldOf(playerType);
        // Dishes already holds what the cards brought, which has its own line below, so it is
        // taken out here: 500 from dishes with 80 from cards gives 420 and 80.
        Add(ResultScoreDetailType.Earnings, gold.Dishes - gold.Cards);
        Add(ResultScoreDetailType.Tips, gold.Tips);
        Add(ResultScoreDetailType.Combo, gold.Combos);
        Add(ResultScoreDetailType.Skill, gold.Cards);

        void Add(ResultScoreDetailType type, int score) => ((CompScoreDetail)_listScoreDetail.AddItem()!).SetData(type, score);
    }

    static Gold GoldOf(DisplayPlayerType playerType) => playerType switch
    {
        DisplayPlayerType.Self when LevelManager.Instance?.LevelRuntimeData is { } own =>
            new(own.CurDishGolds, own.TipGolds, own.CurComboGolds, own.GetSkillScore(LevelGoal.Gold)),
        DisplayPlayerType.Robot when LevelManagerWithRobot.Instance?.Robot?.RunTimeData is { } robot =>
            new((int)robot.DishGolds, (int)robot.TipsGolds, robot.ComboGolds, robot.GetSkillScore(LevelGoal.Gold)),
        _ => default,
    };
}

/// <summary>A name and a number, with dots between them.</summary>
public sealed class CompScoreDetail : AbstractUIComponent
{
    const float LeastGap = 20;
    const float Dot = 10;
    const float NoDots = 7;
    const float Air = 14;

    [Child] readonly Text _textTitle = null!;
    [Child] readonly Text _textScore = null!;
    [Child] readonly Image _imageEllipsis = null!;

    public void SetData(ResultScoreDetailType type, int score)
    {
        _textScore.Value = score.ToString(CultureInfo.InvariantCulture);
        _textTitle.Value = type.Title();
        // The score is measured first and gets all it needs; the title has to make do with the
        // rest, less LeastGap.
        _textScore.Width = _textScore.TextWidth + Air;
        _textScore.X = Width - _textScore.Width;
        _textTitle.Width = Math.Min(_textTitle.TextWidth + Air, Width - _textScore.Width - LeastGap);
        var gap = Width - _textTitle.Width - _textScore.Width;
        // A gap of 152 gives a leader of 150 that starts 1 after the title. The added 2 lets a
        // nearly fitting dot count: a gap of 28 gives 30, which reaches 1 over on each side.
        var leader = gap <= NoDots ? 0 : MathF.Floor((MathF.Floor(gap) + 2) / Dot) * Dot;   // whole dots, centred
        _imageEllipsis.Amount = leader / _imageEllipsis.Width;
        _imageEllipsis.X = _textTitle.Width + (gap - leader) / 2;
    }
}
