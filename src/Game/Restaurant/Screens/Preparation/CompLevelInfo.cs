/*
 * Shows the goal, the limits and the difficulty of the current level, with one subclass for a
 * level played alone and one for a level against the robot. Initialize sets the difficulty and
 * then calls the virtual InitUI; both subclasses let the base fill its part first and add their
 * own. The data come from LevelInfo.Current, which must be the level to show by then.
 */
using System.Globalization;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>What a level asks for and what it forbids.</summary>
public abstract class CompLevelInfoBase : AbstractUIComponent
{
    const float LimitEdges = 94;

    [Child("Difficulty")] readonly Controller _difficultyCtrl = null!;
    [Child("LoaderGoalIcon")] readonly Loader _loaderGoalIcon = null!;
    [Child("ListLimit")] readonly List _listLimit = null!;

    protected static LevelInfo Level => LevelInfo.Current;

    public void Initialize(int levelDiff)
    {
        // Set before InitUI, because AddNumber copies this index to the entries it makes.
        _difficultyCtrl.Index = levelDiff;
        InitUI();
    }

    protected virtual void InitUI()
    {
        _loaderGoalIcon.Url = Level.LevelGoal.IconUrl();
        InitLimitList();
    }

    /// <summary>Time or guests first, then the special limits.</summary>
    void InitLimitList()
    {
        // Hands back the old entries first, so a further Initialize doesn't add to them.
        _listLimit.ReturnAll();
        // The timer wins: with a timer of 60 and 20 guests only the 60 is shown. With neither, the
        // list starts with the special limits.
        if (Level.HaveLimitTimer) AddNumber(SideGoal.Time, Level.LimitTimer);
        else if (Level.CustomerNum > 0) AddNumber(SideGoal.Customer, Level.CustomerNum);
        foreach (var limit in Level.Limits)
            _listLimit.AddItem("ui://PreparationWindowPackage/CompLimit")!.Child<Loader>("LoaderIcon")!.Url = limit.IconUrl();
    }

    void AddNumber(SideGoal goal, int number)
    {
        var item = _listLimit.AddItem("ui://PreparationWindowPackage/CompSpecialLimit")!;
        item.Child<Loader>("LoaderIcon")!.Url = goal.IconUrl();
        var text = item.Child<Text>("TextValue")!;
        text.Value = number.ToString(CultureInfo.InvariantCulture);
        // The entry is as wide as its number needs, so the text must be set before it is measured:
        // a text 50 wide gives 144.
        item.Width = text.TextWidth + LimitEdges;
        item.Controller("Difficulty")!.Index = _difficultyCtrl.Index;
    }
}

/// <summary>A level for the player alone: the first mark to reach, and the stars won so far.</summary>
public sealed class CompLevelInfoWithSinglePlayer : CompLevelInfoBase
{
    const int Stars = 3;

    [Child] readonly List _listStar = null!;
    [Child] readonly Text _textGoalValue = null!;

    protected override void InitUI()
    {
        base.InitUI();
        // The first mark is the lowest place in the list; an empty list shows 0 and doesn't throw.
        _textGoalValue.Value = Level.LevelScore.FirstOrDefault().ToString(CultureInfo.InvariantCulture);
        _listStar.ReturnAll();
        var score = GameSave.Current.Get<RestaurantProfile>().GetLevelScore(Level.LevelId);
        // Counts from 1 so that i compares directly with the stars won: a score of 2 gives two
        // complete stars and one incomplete.
        for (var i = 1; i <= Stars; i++) _listStar.AddItem()!.Controller("Status")!.Page = i <= score ? "Complete" : "Incomplete";
    }
}

/// <summary>A level against the robot: who it is, and its card.</summary>
public sealed class CompLevelInfoWithDoublePlayer : CompLevelInfoBase
{
    [Child] readonly Text _textBoss = null!;
    [Child] readonly Loader _loaderBoss = null!;
    [Child] readonly Loader _loaderCard = null!;

    protected override void InitUI()
    {
        base.InitUI();
        // Without a config for the robot its name, picture and card are left as they are.
        if (Level.RobotLevelConfig is not { } robot) return;
        _loaderBoss.Url = robot.IconUrl();
        var boss = Contestant.Robot;
        _textBoss.Value = boss.Name;
        _loaderCard.Url = boss.Card?.IconUrl ?? "";
    }
}
