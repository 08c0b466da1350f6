/*
 * Adds to the level display what a match against the robot needs: the opponent's chef, a card for
 * each side, and side goals that are either shared or apart. InitUI lets the base class set up
 * scores and side goals, then fills the cards but hides them until FlyCardOnGameStart sends their
 * pictures flying in. Side goal messages end in UpdateSideGoal, which picks the display to
 * refresh. Of the two concrete displays one adds nothing, the other a strip of seats for each
 * side.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>The display of a level against the robot: a chef, a card and a score for each side.</summary>
public abstract class CompDoublePlayerGameTargetHudBase : CompGameTargetHud
{
    const int LastNoviceLevel = 2;
    const float BeforeScoresShow = 0.3f;
    const float ArrivalScale = 73;

    static readonly Vector2 ArrivalOffset = new(1, 6);

    [Child] readonly CompSideGoal _compShareSideGoal = null!;
    [Child] readonly CompSideGoal _compSelfSideGoal = null!;
    [Child] readonly CompSideGoal _compOpponentSideGoal = null!;
    [Child("SideGoalType")] readonly Controller _sideGoalTypeCtrl = null!;
    [Child("CompRoleContent/CompOpponentRole")] readonly CompRole _compOpponentRole = null!;
    [Child] readonly CompHudCardItem _compSelfCard = null!;
    [Child] readonly CompHudCardItem _compOpponentCard = null!;
    [Child] readonly Transition _showScoreNode = null!;

    public CompRole CompOpponentRole => _compOpponentRole;

    public CompHudCardItem CompSelfCard => _compSelfCard;

    public CompHudCardItem CompOpponentCard => _compOpponentCard;

    /// <summary>
    /// The template must hold a CompDoublePlayerScores under the base class's CompScores, or this
    /// cast throws.
    /// </summary>
    public CompDoublePlayerScores CompDoublePlayerScores => (CompDoublePlayerScores)CompScores;

    /// <summary>Only guests that each side has for itself are counted apart.</summary>
    bool IsShareSideGoal => SideGoal != SideGoal.Customer || !LevelInfo.Current.LevelEntry.CustomerStandAlone;

    protected override async Task InitUI()
    {
        await base.InitUI();
        // In this novice level both start transparent; the NoviceLevelShowPrepareCooking message
        // later plays _showScoreNode after a delay of 0.3 s.
        if (GameSave.Current.Get<GuideProfile>().NoviceLevel == LastNoviceLevel) _compShareSideGoal.Alpha = CompScores.Alpha = 0;
        // The level must have a RobotLevelConfig here, since its card is read without a check.
        var robotCard = GameConfig.Current.Get<CardConfig>().QueryById(LevelInfo.Current.RobotLevelConfig!.CardId);
        // Of the selected cards only the first is shown; with none selected, Initialize receives
        // the default value.
        _compSelfCard.Initialize(GameSave.Current.Get<PersistenceProfile>().GetCurSelectCards().FirstOrDefault(), PlayerType.Player);
        _compOpponentCard.Initialize(robotCard, PlayerType.Opponent);
        // Each card stays hidden until its flying picture lands and FlyCard's callback shows it.
        _compSelfCard.Visible = _compOpponentCard.Visible = false;
        await Task.WhenAll(
            CompSelfRole.InitUI(PlayerType.Player, isDisplayName: true),
            _compOpponentRole.InitUI(PlayerType.Opponent, isDisplayName: true));
    }

    protected override void InitSideGoal()
    {
        // The controller's page decides what is seen, yet all three displays are initialised, so
        // whichever one is in use has its goal.
        _sideGoalTypeCtrl.Page = IsShareSideGoal ? "Share" : "Alone";
        _compShareSideGoal.Init(SideGoal);
        _compSelfSideGoal.Init(SideGoal);
        _compOpponentSideGoal.Init(SideGoal);
        // Without these calls the numbers would wait for the first message. With a shared goal
        // both calls refresh the same display with the same value.
        UpdateSideGoal(SideGoal, PlayerType.Player);
        UpdateSideGoal(SideGoal, PlayerType.Opponent);
    }

    protected override void UpdateSideGoal(SideGoal sideGoal, PlayerType playerType)
    {
        // Messages about a goal other than the level's are dropped, and so is everything while
        // there is no robot to read from.
        if (sideGoal != SideGoal || LevelManagerWithRobot.Instance is not { Robot: { } robot } level) return;
        // With a shared goal the opponent's messages refresh the shared display too. Only when
        // guests are counted apart does the opponent's message lead to the robot's own count.
        if (IsShareSideGoal || playerType == PlayerType.Player) PlayerSideGoal.RefreshValue(SideGoalValue(level));
        else _compOpponentSideGoal.RefreshValue(robot.CanCreateCustomerCount);
    }

    /// <summary>
    /// Worked out on each read, so the base class's show after a resume also aims at the display
    /// that is in use.
    /// </summary>
    protected override CompSideGoal PlayerSideGoal => IsShareSideGoal ? _compShareSideGoal : _compSelfSideGoal;

    protected override void RegisterMessages()
    {
        base.RegisterMessages();
        Listen<LevelEventDefine.FlyCardOnGameStart>(message => RoleEnterAndFlyCard(message.SelfSourceCard, message.OpponentSourceCard));
        Listen<LevelEventDefine.NoviceLevelShowPrepareCooking>(_ => _showScoreNode.Play(delay: BeforeScoresShow));
    }

    public void RoleEnterAndFlyCard(Loader selfSourceCard, Loader opponentSourceCard)
    {
        FlyCard(opponentSourceCard, _compOpponentCard, isLeft: false);
        FlyCard(selfSourceCard, _compSelfCard, isLeft: true);
    }

    static void FlyCard(Loader source, CompHudCardItem card, bool isLeft) =>
        PrepareCookCardFlyEffect.CardFly(source, card.LoaderCardIcon, isLeft, () =>
        {
            // The display may be closed while the picture is still flying; the callback must then
            // leave the card alone.
            if (card.IsDisposed) return;
            card.Show();
            PrepareCookCardFlyEffect.ShowCardFlyEndEffect(card.LoaderCardIcon, ArrivalScale, ArrivalOffset);
        });

    public override Vector3 GetRoleWorldPosition(PlayerType playerType) => playerType == PlayerType.Opponent
        ? UiToolkitUtils.GetWorldPosition(_compOpponentRole, isCenter: true)
        : base.GetRoleWorldPosition(playerType);
}

/// <summary>Both sides cook for the guests in one room.</summary>
public sealed class CompGameTargetHudWithShardOrder : CompDoublePlayerGameTargetHudBase;

/// <summary>Each side has a restaurant of its own; two strips of seats show how they are doing.</summary>
public sealed class CompGameTargetHudWithDoublePlayer : CompDoublePlayerGameTargetHudBase
{
    [Child] readonly CompSeats _compSelfSeats = null!;
    [Child] readonly CompSeats _compOpponentSeats = null!;

    public CompSeats CompSelfSeats => _compSelfSeats;

    public CompSeats CompOpponentSeats => _compOpponentSeats;

    protected override async Task InitUI()
    {
        // Awaited first, so the seats are filled only once both chefs and cards are set up.
        await base.InitUI();
        _compSelfSeats.Initialize(PlayerType.Player);
        _compOpponentSeats.Initialize(PlayerType.Opponent);
    }

    public List<CompSeat?> QueryCompSeats(PlayerType playerType, List<int>? seatsIndex) =>
        (playerType == PlayerType.Opponent ? _compOpponentSeats : _compSelfSeats).QueryCompSeats(seatsIndex);
}
