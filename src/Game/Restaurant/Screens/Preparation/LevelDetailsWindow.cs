/*
 * Shows the goal and the limits of the level in LevelInfo.Current and leads on to the preparation
 * or the upgrade window. Initialize takes hold of that level first, because the title, ShowGoal,
 * ShowLimits and HaveLimitOrTimer read it from the same field. Texts go through Words, which turns
 * a null lookup into an empty string.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <param name="IsReplay">Opened beside a finished level: closing leads back to the street.</param>
public sealed record LevelDetailsWindowData(bool IsReplay = false);

/// <summary>What the chosen level asks for, and the ways to it and to its kitchen's upgrades.</summary>
public sealed class LevelDetailsWindow : UIWindowView, IClosableWindow
{
    const string Panel = "CompLevelDetailsPanel/";
    const string Target = Panel + "CompLevelTarget/";

    /// <summary>From so many limits on, everything moves closer together.</summary>
    const int ManyLimits = 3;

    [Child(Panel + "TextTitle")] readonly Text _textTitle = null!;
    [Child(Panel + "TextGoal")] readonly Text _textGoal = null!;
    [Child(Panel + "BtnClose")] readonly Button _btnClose = null!;
    [Child(Panel + "BtnUpgrade")] readonly Button _btnUpgrade = null!;
    [Child(Panel + "BtnStart")] readonly Button _btnStart = null!;
    [Child(Target + "GoalGroup")] readonly Controller _goalGroup = null!;
    [Child(Target + "CompGoalItem")] readonly UIComponent _compGoalItem = null!;
    [Child(Target + "CompGoalItem/LoaderIcon")] readonly Loader _loaderGoal = null!;
    [Child(Target + "CompGoalItem/TextValue")] readonly Text _textGoalValue = null!;
    [Child(Target + "ListLimit")] readonly List _limitList = null!;

    LevelInfo _levelInfo = null!;
    bool _isReplay;

    public bool HaveLimitOrTimer => _levelInfo.HaveLimitOrTimer;

    public override Task Initialize<T>(T data)
    {
        _levelInfo = LevelInfo.Current;
        // When DataAs gives null the window counts as no replay, and CloseWindow then ends after
        // Close.
        _isReplay = DataAs<LevelDetailsWindowData>(data)?.IsReplay ?? false;
        _btnClose.Click.Add(CloseWindow);
        _btnUpgrade.Click.Add(() => WorkTableUpgradeWindow.Open(_levelInfo.Region));
        _btnStart.Click.Add(PreparationWindow.Open);
        _textTitle.Value = _levelInfo.IsSpecialRuleLevel ? LevelLooks.BonusTitle : Words("LEVEL_POPUP_TITLE", _levelInfo.RegionLvl);
        ShowGoal();
        ShowLimits();
        return Task.CompletedTask;
    }

    public void CloseWindow()
    {
        Close();
        if (_isReplay) SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameMain);
    }

    /// <summary>Only a level that is played alone for stars has a number to reach.</summary>
    void ShowGoal()
    {
        _loaderGoal.Url = _levelInfo.LevelGoal.IconUrl();
        // The arms are tried in order, so a special rule level against the robot still gets the
        // bonus text. The last arm reads the first entry of LevelScore, which must exist for such
        // a level.
        var (sentence, value) = _levelInfo switch
        {
            { IsSpecialRuleLevel: true } => ("LEVEL_POPUP_BONUS", Words("LEVEL_POPUP_ALL")),
            { BattleType: BattleType.PveWithRobot } => ("LEVEL_POPUP_BOSS", Words("LEVEL_POPUP_MORE")),
            _ => ("LEVEL_POPUP_GOAL", $"{_levelInfo.LevelScore[0]}"),
        };
        _textGoal.Value = Words(sentence);
        _textGoalValue.Value = value;
    }

    void ShowLimits()
    {
        _goalGroup.Page = HaveLimitOrTimer ? "GoalAndLimit" : "Goal";
        _limitList.ReturnAll();
        if (_levelInfo.HaveLimitTimer) AddLimit(SideGoal.Time.IconUrl(), $"{_levelInfo.LimitTimer}", "");
        foreach (var limit in _levelInfo.Limits) AddLimit(limit.IconUrl(), "", Words($"LEVEL_POPUP_{limit}"));
        // The timer's row counts too: a timer with two limits makes 3 and moves everything closer,
        // a timer with one limit makes 2 and ends here.
        if (_limitList.Children.Count < ManyLimits) return;
        _limitList.Gap = new(-10, 0);
        // Both shifts are relative to the present position, so this part belongs to a single run
        // per window: another run would add a further 60 and 20.
        _compGoalItem.X -= 60;
        _limitList.X -= 20;
    }

    /// <summary>
    /// The timer fills the value and a limit fills the rule; the other text is written as empty, so
    /// that nothing earlier stays in the row.
    /// </summary>
    void AddLimit(string icon, string value, string rule)
    {
        var item = _limitList.AddItem()!;
        item.Child<Loader>("LoaderIcon")!.Url = icon;
        item.Child<Text>("TextValue")!.Value = value;
        item.Child<Text>("TextRule")!.Value = rule;
    }

    static string Words(string key, params object[] values) => StringUtils.GetLocalizedString(key, values) ?? "";
}
