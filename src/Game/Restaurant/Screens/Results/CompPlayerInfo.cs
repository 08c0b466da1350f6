/*
 * Fills the two sides of a result screen and the panel of a lost level. Both content classes set
 * the detail page, fill the score details and return the task of their CompPlayerBaseInfo, so
 * whoever awaits Initialize waits for the chef to be created as well. The chef is created unseen
 * and fades in later through ShowRolePuppet, which uses the outcome stored by Initialize.
 */
using System.Globalization;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Screens;

public enum DisplayPlayerType { Self = 0, Robot = 1, PvpOpponent = 2 }

/// <summary>A side's chef, glad or sad, with the name and the card that went along. The chef appears with its window.</summary>
public sealed class CompPlayerBaseInfo : AbstractUIComponent
{
    const float RoleScale = 0.8f;
    const float FadeTime = 0.2f;

    [Child] readonly Loader _loaderCard = null!;
    [Child] readonly Text _textPlayerName = null!;
    [Child("Stand/CompRole")] readonly CommonRoleItem _roleItem = null!;

    bool _isWin;

    /// <summary>A duel fills in its opponent itself.</summary>
    public Task Initialize(DisplayPlayerType playerType, bool isWin)
    {
        _isWin = isWin;
        return playerType switch
        {
            DisplayPlayerType.Self => Show(Contestant.Self, RoleToward.Right),
            DisplayPlayerType.Robot => Show(Contestant.Robot, RoleToward.Left),
            DisplayPlayerType.PvpOpponent => Task.CompletedTask,
            _ => throw new ArgumentOutOfRangeException(nameof(playerType)),
        };
    }

    async Task Show(Contestant who, RoleToward toward)
    {
        _textPlayerName.Value = who.Name;
        _loaderCard.Visible = who.Card != null;
        _loaderCard.Url = who.Card?.IconUrl ?? "";
        await _roleItem.SetScale(RoleScale).SetRoleToward(toward).CreateRole(who.RoleId);
        // Comes after the await because the chef must exist before it can be made transparent;
        // ShowRolePuppet raises the alpha to 1.
        _roleItem.SetRoleAlpha(0);
    }

    public override void DoShowAnimation() => ShowRolePuppet();

    public void ShowRolePuppet() => Start(async () =>
    {
        _roleItem.FadeRole(1, FadeTime);
        // FadeRole is not awaited, so a delay of the same 0.2 seconds holds the glad or sad clip
        // back until the fade is through.
        await Clock.Game.Delay(FadeTime, this);
        _roleItem.PlayRoleClip(_isWin ? "Veryhappy" : _roleItem.SadClip, isLoop: true);
    });
}

/// <summary>What one side has reached, and where it came from.</summary>
public sealed class CompPlayerGameInfoContent : AbstractUIComponent
{
    [Child("CompPlayerInfo")] readonly CompPlayerBaseInfo _compPlayerBaseInfo = null!;
    [Child] readonly Text _textGoal = null!;
    [Child] readonly Loader _loaderGoal = null!;
    [Child] readonly CompScoreDetailContent _compScoreDetailContent = null!;

    /// <summary>Only a panel that fills the screen's width is laid out anew without its rows.</summary>
    [Child] readonly Controller? _detail = null;

    public Task Initialize(DisplayPlayerType playerType, bool isWin)
    {
        _detail?.Page = ResultParts.DetailPage;
        // Without a running level the goal falls back to Undefined and the number to 0, so the
        // panel can still be filled.
        _loaderGoal.Url = (LevelManager.Instance?.LevelGoal ?? LevelGoal.Undefined).IconUrl();
        _textGoal.Value = GetPlayerGoal(playerType).ToString(CultureInfo.InvariantCulture);
        _compScoreDetailContent.Initialize(playerType);
        return _compPlayerBaseInfo.Initialize(playerType, isWin);
    }

    /// <summary>
    /// Each side has its own source: the player's number comes from LevelManager, the robot's from
    /// LevelManagerWithRobot. A duel's opponent falls to the last arm and gets 0.
    /// </summary>
    static int GetPlayerGoal(DisplayPlayerType playerType) => playerType switch
    {
        DisplayPlayerType.Self => LevelManager.Instance?.LevelGoalReached ?? 0,
        DisplayPlayerType.Robot => LevelManagerWithRobot.Instance?.GetRobotLevelGoal() ?? 0,
        _ => 0,
    };
}

/// <summary>What was missing in a lost level, and which rule was broken.</summary>
public sealed class CompPlayerFailGameInfoContent : AbstractUIComponent
{
    [Child("CompPlayerInfo")] readonly CompPlayerBaseInfo _compPlayerBaseInfo = null!;
    [Child] readonly List _listFailReason = null!;
    [Child] readonly CompScoreDetailContent _compScoreDetailContent = null!;
    [Child] readonly Controller _detail = null!;

    public Task Initialize()
    {
        _detail.Page = ResultParts.DetailPage;
        _listFailReason.ReturnAll();
        // Without a level the list of reasons stays empty, but the score details and the chef are
        // still set up.
        if (LevelManager.Instance is { } level)
        {
            CreateLevelGoal(level);
            // The goal's row is there whether or not the goal was reached; this second row needs a
            // broken limit and shows its icon alone.
            if (level.Result.BrokenLimit() is { } broken) Add("Limit", broken.IconUrl());
        }
        _compScoreDetailContent.Initialize(DisplayPlayerType.Self);
        return _compPlayerBaseInfo.Initialize(DisplayPlayerType.Self, isWin: false);
    }

    void CreateLevelGoal(LevelManager level)
    {
        // Reaching 3 of 5 gives a red 3 before /5, while 5 of 5 stays plain. A level without
        // scores counts as wanting 0, which is never missed.
        var (reached, wanted) = (level.LevelGoalReached, level.LevelInfo.LevelScore.FirstOrDefault());
        Add("Goal", level.LevelGoal.IconUrl()).Value = reached < wanted
            ? $"[color=#EB2626]{reached}[/color]/{wanted}"
            : $"{reached}/{wanted}";
    }

    /// <summary>
    /// Hands back the row's text instead of taking a value, so the goal can fill it and a limit can
    /// leave it as it is.
    /// </summary>
    Text Add(string type, string icon)
    {
        var item = _listFailReason.AddItem()!;
        item.Controller("Type")!.Page = type;
        item.Child<Loader>("LoaderIcon")!.Url = icon;
        return item.Child<Text>("TextGoal")!;
    }
}
