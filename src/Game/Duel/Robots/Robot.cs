/*
 * Plays a whole duel without a kitchen, as a simulation that advances every 0.2 seconds.
 * StartMatchmaking lets the robot's own session search and connect; StartGame then waits for the
 * running level, sets up the goal, the pace and the guests, and loops until the level ends. In
 * each step the score controller decides whether a dish may go out, guests who have finished pay
 * and are replaced, and a changed score is sent to the server. Cards and skills arrive as events
 * between the steps and change the same totals. OnDispose ends the session and the listening.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Duel.Robots;

public interface IRobot
{
    void StartMatchmaking();

    void StopMatchmaking();

    void OnDispose();

    void OnUpdate();
}

/// <summary>Stands in for an opponent. It has no kitchen: it serves unseen guests at a chosen pace and reports what they pay.</summary>
public sealed class Robot : IRobot, IOwner
{
    const int Seats = 4, SmallestCombo = 3;
    const float BetweenFirstGuests = 1, BetweenSteps = 0.2f;

    static readonly int[] MatchmakingEmojis = [1, 2, 3, 5], WinEmojis = [1, 2, 3, 5], FailEmojis = [1, 4, 5];

    readonly RobotPvpEvent _pkEvent = new();
    readonly EventGroup _eventGroup = new();
    /// <summary>
    /// What skills brought the robot, summed for each kind of goal, so that it can be told apart
    /// from earnings.
    /// </summary>
    readonly Dictionary<LevelGoal, float> _skillScore = [];
    readonly List<RobotCustomer> _robotCustomers = [];
    /// <summary>
    /// Templates that are drawn again and again; each guest queues its own copy, so serving does
    /// not use them up.
    /// </summary>
    List<List<int>> _originOrders = [];
    /// <summary>
    /// Set by InitGameData together with the controller; OnUpdate must not run before that.
    /// </summary>
    LevelManager _level = null!;
    IRobotScoreController _scoreController = null!;
    /// <summary>
    /// The combo value counts the quick serves after the first one, not the serves themselves.
    /// </summary>
    int _dishGolds, _tipsGolds, _comboGolds, _currentComboValue;
    float _maxComboInterval, _lastComboTime, _currentTime;
    bool _isDispose, _isNeedSendScore;

    public Robot()
    {
        _eventGroup.Listen<RestaurantPvpDefine.RobotMatchmakingSuccess>(_ => Greet());
        _eventGroup.Listen<RestaurantPvpDefine.ResultCanShowEmoji>(_ => CommentOnResult());
        _eventGroup.Listen<LevelEventDefine.AddGoalScoreByCard>(AddGoalScoreByCard);
        _eventGroup.Listen<LevelEventDefine.AddSkillScore>(message =>
        {
            // The event also reports the player's skills, which must not count for the robot.
            if (message.PlayerType == PlayerType.Opponent)
                _skillScore[message.GoalType] = _skillScore.GetValueOrDefault(message.GoalType) + message.Score;
        });
    }

    public bool IsAlive => !_isDispose;

    public RobotResultTargetType ResultTarget { get; private set; }

    public int CurDishCount { get; private set; }

    /// <summary>As the server has told it to the robot.</summary>
    public int PlayerScore => _pkEvent.RuntimeData!.OpponentRestaurantScore;

    static RestaurantConfig Restaurants => GameConfig.Current.Get<RestaurantConfig>();

    public int GetLevelGoal() => _dishGolds + _tipsGolds + _comboGolds;

    /// <summary>
    /// An amount taken by a card can push the sum below zero, but the reported score stops at 0.
    /// </summary>
    public int GetScore() => Math.Max(0, GetLevelGoal());

    public int GetCurrentLevelGoalSkillScore() => (int)_skillScore.GetValueOrDefault(LevelInfo.Current.LevelGoal);

    public void StartMatchmaking() => Work.Start(async () =>
    {
        // The robot may have been disposed of while it searched, so it checks again before it
        // starts to play.
        if (await _pkEvent.StartMatchmaking() && IsAlive) await StartGame();
    }, nameof(Robot));

    public void StopMatchmaking() => _pkEvent.StopMatchmaking();

    public void OnDispose()
    {
        _isDispose = true;
        _pkEvent.OnDispose();
        _eventGroup.Dispose();
    }

    public void OnUpdate()
    {
        CheckServiceCustomer();
        TryCollectExpense();
        CheckSendScore();
    }

    async Task StartGame()
    {
        await Clock.Game.Until(() => LevelManager.Instance is { IsRunning: true }, this);
        InitGameData();
        // Not awaited: guests are added one second apart while the loop below already serves.
        Work.Start(InitCustomers, nameof(Robot));
        while (_level is { IsAlive: true, IsRunning: true })
        {
            _currentTime = (float)Clock.Game.Now;
            _scoreController.OnUpdate(_currentTime);
            OnUpdate();
            await Clock.Game.Delay(BetweenSteps, this);
        }
    }

    void InitGameData()
    {
        _level = LevelManager.Instance!;
        _maxComboInterval = Restaurants.GetComboTimeByRegionId(_level.LevelInfo.Region);
        _originOrders = [.. _level.LevelInfo.LevelController.OrderGenerator.OriginOrders.Select(order => order.ToList())];
        // Must be set before the controller is created, because the controllers read it in their
        // constructors.
        ResultTarget = PlayerForm.Current.GetResultTarget();
        _scoreController = RobotScoreControllerFactory.Create(this, _level.LevelInfo.Region);
    }

    async Task InitCustomers()
    {
        while (TryAddCustomer()) await Clock.Game.Delay(BetweenFirstGuests, this);
    }

    bool TryAddCustomer()
    {
        // False also ends the loop of InitCustomers, so with no orders the robot simply stays
        // without guests.
        if (_robotCustomers.Count >= Seats || _originOrders.Count == 0) return false;
        _robotCustomers.Add(new(RobotDice.OneOf(_originOrders)));
        return true;
    }

    void CheckServiceCustomer()
    {
        // Asking uses up the turn, even when no guest turns out to be waiting.
        if (!_scoreController.IsCanServiceCustomer(_currentTime)) return;
        if (_robotCustomers.FindAll(guest => guest.IsCanServer) is not { Count: > 0 } waiting) return;
        RobotDice.OneOf(waiting).Serve(_level.GetCoinsMultiplier());
        CurDishCount++;
        // A serve after too long a gap sets 0, so the fourth of four quick serves reaches 3, the
        // first value that can pay a bonus.
        _currentComboValue = _currentTime - _lastComboTime < _maxComboInterval ? _currentComboValue + 1 : 0;
        _lastComboTime = _currentTime;
        if (_currentComboValue < SmallestCombo) return;
        var bonus = (int)(_level.GetCoinsMultiplier() * Restaurants.GetComboGoldByRegionId(_level.LevelInfo.Region, _currentComboValue));
        if (bonus < 1) return;
        _comboGolds += bonus;
        _isNeedSendScore = true;
    }

    void TryCollectExpense()
    {
        if (!_robotCustomers.Exists(guest => guest.IsDone)) return;
        // The list is built at once, since the guests who paid are removed below and a lazy query
        // would then find none.
        var bills = _robotCustomers.Where(guest => guest.IsDone).Select(guest => guest.GetExpense()).ToList();
        var (dishes, tips) = (bills.Sum(), bills.Sum(_scoreController.GetTips));
        _robotCustomers.RemoveAll(guest => guest.IsDone);
        // Fills the free seats in one go; if that happens during the first arrivals, InitCustomers
        // finds the seats taken and stops.
        for (var free = Seats - _robotCustomers.Count; free > 0; free--) TryAddCustomer();
        _dishGolds += dishes;
        _tipsGolds += tips;
        if (dishes < 1 && tips < 1) return;
        Log.Verbose($"【机器人】 获得分数 DishGolds = {dishes}， TipsGolds = {tips}");
        _isNeedSendScore = true;
    }

    void CheckSendScore()
    {
        if (!_isNeedSendScore) return;
        _isNeedSendScore = false;
        var skill = GetCurrentLevelGoalSkillScore();
        // Skill gains are part of the dish gold and are split off here: 300 with 40 from skills is
        // sent as earnings of 260 and skill of 40.
        _pkEvent.SendScore(
            new() { Score = GetScore(), Combo = _comboGolds, Tips = _tipsGolds, Earnings = _dishGolds - skill, Skill = skill });
    }

    /// <summary>The robot plays no card of its own, but the player's may take something from it.</summary>
    void AddGoalScoreByCard(LevelEventDefine.AddGoalScoreByCard message)
    {
        if (message.PlayerType != PlayerType.Opponent) return;
        if (message.GoalType == LevelGoal.Dish) CurDishCount += (int)message.Score;
        else if (message.GoalType == LevelGoal.Gold) _dishGolds += (int)message.Score;
        // Only marks the score; the next step of the loop sends it, so several changes within a
        // step go out as one message.
        _isNeedSendScore = true;
    }

    /// <summary>
    /// Of 100 rolls, 60 stay silent, 25 send one emote and 15 send two.
    /// </summary>
    void Greet() => SendEmojis(MatchmakingEmojis, Roll() switch { < 60 => [], < 85 => [(1, 3)], _ => [(0.5f, 1), (1.5f, 3)] });

    /// <summary>
    /// The result is the robot's own view. A tie, or a result that is not known, takes the same
    /// emotes as a defeat.
    /// </summary>
    void CommentOnResult() => SendEmojis(
        _pkEvent.RuntimeData?.PKResult == RestaurantPvpResult.Win ? WinEmojis : FailEmojis,
        Roll() switch { < 60 => [], < 80 => [(2, 6)], _ => [(1, 4), (4.5f, 8)] });

    static int Roll() => Game.Current.Random.Next(100);

    /// <param name="delays">Seconds; one emote is sent within each span.</param>
    void SendEmojis(int[] emojis, (float Least, float Most)[] delays)
    {
        // The emote is drawn when the wait ends, not when it is planned.
        foreach (var (least, most) in delays)
            Tween.Wait(RobotDice.Between(least, most), () => _pkEvent.SendEmoji(RobotDice.OneOf(emojis))).SetTarget(this);
    }
}
