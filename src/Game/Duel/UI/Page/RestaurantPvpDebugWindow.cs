/*
 * Changes the saved duel profile and the robot weight by hand, and previews a result without a
 * duel. Initialize ties each button to a method that returns whether its input was good, and
 * Command turns that into the text shown. Whole numbers come from Read, which gives null and marks
 * the field when the text does not fit, so a rejected command leaves the profile as it was.
 * Closing runs the caller's callback, which lets the page behind draw the changed data.
 */
using System.Globalization;

namespace Torvik.Quenbar.Duel;

public sealed record RestaurantPvpDebugWindowData(Action? CloseCallBack);

/// <summary>Offered only with --debug: sets the standing and the streaks, chooses the robot, previews a result.</summary>
public sealed class RestaurantPvpDebugWindow : UIWindowView, IClosableWindow
{
    const string Rejected = "错误";
    const int MostClasses = 10;

    [Child] readonly Text _textResult = null!;
    [Child] readonly TextInput _inputSelfScore = null!;
    [Child] readonly TextInput _inputOpponentScore = null!;
    [Child] readonly TextInput _inputTier = null!;
    [Child] readonly TextInput _inputTierClass = null!;
    [Child] readonly TextInput _inputTierStar = null!;
    [Child] readonly TextInput _inputLastTier = null!;
    [Child] readonly TextInput _inputLastTierClass = null!;
    [Child] readonly TextInput _inputConsecutiveWins = null!;
    [Child] readonly TextInput _inputConsecutiveFails = null!;
    [Child] readonly TextInput _inputMatchmakingRobotWeight = null!;
    [Child] readonly Button _btnClose = null!;

    RestaurantPvpDebugWindowData? _windowData;

    static RestaurantPvpProfile Profile => RestaurantPvpProfile.Current;

    public override Task Initialize<T>(T data)
    {
        // Refuses before a button is wired, because the commands write to the player's current
        // profile.
        if (!Game.Current.Settings.Debug) throw new InvalidOperationException("The game was not started with --debug");
        _windowData = DataAs<RestaurantPvpDebugWindowData>(data);
        _btnClose.Click.Add(CloseWindow);
        Command("BtnDebugResultWindow", PreviewResult, "显示解锁页面成功", "显示结算页面失败");
        Command("BtnUpdateTierData", SetTier, "修改玩家段位数据成功", "修改玩家段位数据失败");
        Command("BtnUpdateLastSeasonData", SetLastTier, "修档上赛季段位数据成功", "修改上赛季段位数据失败");
        Command("BtnUpdateConsecutiveWins", SetWins, "修改连胜数据成功", "修改连胜数据失败");
        Command("BtnUpdateConsecutiveFails", SetFails, "修改连败数据成功", "修改连败数据失败");
        Command("BtnMatchmakingRobot", SetRobotWeight, "修改机器人数据成功", "修改机器人数据错误");
        Command("BtnMustMatchmakingRobot", ChooseRobot, "修改为必匹配到机器人成功", "");
        _inputMatchmakingRobotWeight.Value =
            RestaurantPvpManager.Instance.RobotManager.MatchmakingRobotDebugWeight.ToString(CultureInfo.InvariantCulture);
        return Task.CompletedTask;
    }

    public void CloseWindow()
    {
        Close();
        _windowData?.CloseCallBack?.Invoke();
    }

    /// <summary>
    /// Looks the button up by name while the window opens, so a wrong name fails at once and not at
    /// the first click.
    /// </summary>
    void Command(string button, Func<bool> run, string success, string failure) =>
        Content!.Child(button)!.Click.Add(() => _textResult.Value = run() ? success : failure);

    /// <summary>Settles a duel that was never played, and shows its result.</summary>
    public static void Preview(int selfScore, int opponentScore)
    {
        ((UserPvpEvent)RestaurantPvpManager.Instance.PKEvent).InitRestaurantTournamentResultTestData(selfScore, opponentScore);
        // The scores have been handed to PKEvent by now, which must be a UserPvpEvent or the cast
        // throws. The same two scores decide the result, and it is settled before the window that
        // shows it opens.
        var result = selfScore > opponentScore ? RestaurantPvpResult.Win
            : selfScore < opponentScore ? RestaurantPvpResult.Fail
            : RestaurantPvpResult.Tie;
        Profile.SettleGameScore(result, isDebug: true);
        // A ranked player in the top tier moves up one place per preview, so 5 becomes 4. The test
        // for a rank above 0 keeps it from going negative.
        if (Profile.UserTierData is { IsMaxTier: true, Rank: > 0 }) Profile.UserTierData.Rank--;
        Work.Start(UISystem.Current.Open<RestaurantPvpResultWindow>);
    }

    bool PreviewResult()
    {
        if ((Read(_inputSelfScore), Read(_inputOpponentScore)) is not ({ } self, { } opponent)) return false;
        Preview(self, opponent);
        return true;
    }

    bool SetTier()
    {
        var row = ReadClass(_inputTier, _inputTierClass);
        // Read even when the tier was refused, so that bad stars are marked in the same go. With a
        // row of 3 stars, 0 to 3 pass; without a row there is no upper limit, and the next line
        // refuses anyway.
        var stars = Read(_inputTierStar, least: 0, most: row?.TierStar ?? int.MaxValue);
        if (row == null || stars == null) return false;
        Profile.UpdateTestTierData(row.Tier, row.TierClass, stars.Value);
        return true;
    }

    bool SetLastTier()
    {
        if (ReadClass(_inputLastTier, _inputLastTierClass) is not { } row) return false;
        Profile.UpdateTestLastSeasonTireData(row.Tier, row.TierClass);
        return true;
    }

    bool SetWins()
    {
        if (Read(_inputConsecutiveWins) is not { } wins) return false;
        Profile.UpdateNumberOfConsecutiveWins(wins);
        return true;
    }

    bool SetFails()
    {
        if (Read(_inputConsecutiveFails) is not { } fails) return false;
        Profile.UpdateNumberOfConsecutiveFails(fails);
        return true;
    }

    bool SetRobotWeight()
    {
        // The invariant culture reads 0.5 with a point whatever the system's language, which
        // matches how Initialize writes the field.
        var isNumber = float.TryParse(_inputMatchmakingRobotWeight.Value, CultureInfo.InvariantCulture, out var weight);
        if (isNumber) RestaurantPvpManager.Instance.RobotManager.MatchmakingRobotDebugWeight = weight;
        else _inputMatchmakingRobotWeight.Value = Rejected;
        return isNumber;
    }

    bool ChooseRobot()
    {
        // Takes the same path as a typed weight, so the field shows what is in force. The text 1
        // parses, so this command succeeds each time.
        _inputMatchmakingRobotWeight.Value = "1";
        return SetRobotWeight();
    }

    static RestaurantPvpEntry? ReadClass(TextInput tierInput, TextInput classInput)
    {
        var ladder = RestaurantPvpConfig.Current;
        var tier = Read(tierInput, least: 1, most: ladder.QueryMaxTier());
        // The top tier has a single class. If that is tier 6, then 6 with class 2 is refused here,
        // while 5 with class 2 goes on to the lookup, which decides whether such a row exists.
        var tierClass = Read(classInput, least: 1, most: tier == ladder.QueryMaxTier() ? 1 : MostClasses);
        if (tier == null || tierClass == null) return null;
        var row = ladder.QueryByTierAndTierClass(tier.Value, tierClass.Value);
        if (row == null) tierInput.Value = classInput.Value = Rejected;
        return row;
    }

    /// <summary>Marks a field that holds no such number.</summary>
    static int? Read(TextInput input, int least = int.MinValue, int most = int.MaxValue)
    {
        if (int.TryParse(input.Value, CultureInfo.InvariantCulture, out var number) && number >= least && number <= most) return number;
        input.Value = Rejected;
        return null;
    }
}
