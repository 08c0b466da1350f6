using System.Globalization;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>
/// A black hole takes a part of the other side's score piece by piece and hands it to its own. The pieces fly on in a
/// pause, and the level waits for them: whatever was taken arrives.
/// </summary>
public abstract class BlackHoleEffect : CardEffect
{
    const string Puppet = "Puppet1";
    const float Height = 450;
    const float FlightTime = 0.4f;

    /// <summary>Seconds until a piece that has left comes out of the hole, and again until it counts.</summary>
    const float Passage = 0.25f;

    SceneObject _hole = null!;

    protected override CardSpot Spot => new(GraphEffect.Position, CaptionY: 840);

    protected abstract int BlackHoleScore();

    protected override void InitRootSizeAndPosition() => GraphEffect.Y = Height;

    protected override async Task PreLoadEffect() => _hole = await GraphEffect.Load(Prefabs + "BlackHoleEffect.prefab");

    protected override Task ShowEffect()
    {
        var pieces = BlackHoleHelper.Split(BlackHoleScore());
        ShowHighlightObject(Display.Scores, isBeforeEffect: true);
        return Task.WhenAll(ShowHole(), MovePieces(pieces));
    }

    async Task ShowHole()
    {
        var puppet = _hole.Animator(Puppet);
        GraphEffect.Visible = true;
        ShowBlackMask();
        PlaySound(SoundEffect.SkillBlackHole);
        puppet.PlaySkeletalClip("In", isLoop: false, "Show", isNextLoop: false);
        await Delay(puppet.GetAnimationTime("In") + puppet.GetAnimationTime("Show"));
        puppet.PlaySkeletalClip("Out", isLoop: false);
        await HideBlackMask();
    }

    async Task MovePieces(List<int> pieces)
    {
        using var shown = new ShownEffect(nameof(CardEffect));
        var flights = new List<Task>();
        await DelayThroughPause(0.15f);
        foreach (var piece in pieces)
        {
            var taken = ReducedScoreCorrect(piece);
            if (taken < 1) continue;
            flights.Add(MovePiece(taken));
            await DelayThroughPause(0.8f / (pieces.Count + 1));
        }
        await Task.WhenAll(flights);
    }

    /// <summary>Never more than the victim has at this moment, and nothing once the level is decided.</summary>
    int ReducedScoreCorrect(int piece) =>
        GameIsFinished ? 0 : Math.Min(piece, BlackHoleHelper.GetOpponentScore(VictimType == PlayerType.Player));

    async Task MovePiece(int piece)
    {
        var (source, target) = (Display.ScorePlace(VictimType), Display.ScorePlace(ReleaserType));
        Book(VictimType, -piece);
        using var credit = new Arrival(() => Book(ReleaserType, piece));
        Start(() => PlayOneGoalFlyAnimation(source, GraphEffect.Position, VictimType));
        if (BlackHoleHelper.IsTakenFrom(VictimType)) Start(() => PlayScoreTextAnimation(source, -piece, VictimType));
        await DelayThroughPause(Passage);
        Start(() => PlayOneGoalFlyAnimation(GraphEffect.Position, target, ReleaserType));
        await DelayThroughPause(Passage);
        Start(() => PlayScoreTextAnimation(target, piece, ReleaserType));
    }

    static void Book(PlayerType side, int score)
    {
        LevelEventDefine.AddGoalScoreByCard.SendEventMessage(side, score, LevelGoal.Gold);
        LevelEventDefine.AddSkillScore.SendEventMessage(side, score, LevelGoal.Gold);
    }

    /// <param name="side">Whose score it leaves or joins.</param>
    async Task PlayOneGoalFlyAnimation(Vector2 sourcePos, Vector2 targetPos, PlayerType side)
    {
        var body = Content.Add(CardParts.Make("CompBlackHoleEffectGoal"));
        body.Clock = Clock.Game;
        body.Child<Loader>("LoaderGoal")!.Url = LevelInfo.Current.LevelGoal.IconUrl();
        var icon = new FlyingThing(body) { Place = Content.ToRoot(sourcePos) };
        await icon.AddTrail(side, scale: 120);
        SEManager.Instance.Play(SoundEffect.Gold);
        body.Transition("Fly")!.Play();
        var bend = new Vector2(Game.Current.LookRandom.Next(-80, 81), 0);
        await CardParts.Arc(icon.Place, Content.ToRoot(targetPos), bend, FlightTime, now => icon.Place = now).SetTarget(body);
        foreach (var sparks in icon.Trail) sparks.Stop();
    }

    /// <summary>What is lost sinks, what is won rises; both beside the way of the pieces.</summary>
    async Task PlayScoreTextAnimation(Vector2 scorePos, int changeScore, PlayerType side)
    {
        const float Aside = 150;
        var text = Content.Add(CardParts.Make("CompBlackHoleEffectScore"));
        text.Clock = Clock.Game;
        text.Position = scorePos + new Vector2(side == PlayerType.Player ? -Aside : Aside, 0) - text.Size / 2;
        text.Controller("Side")!.Page = side.ToString();
        text.Child<Text>("TextScore")!.Value = changeScore.ToString("+0;-0", CultureInfo.InvariantCulture);
        await text.Transition(changeScore < 0 ? "Sink" : "Rise")!.PlayAsync();
        text.Dispose();
    }
}

public sealed class SelfReleasedBlackHoleEffect : BlackHoleEffect
{
    protected override int BlackHoleScore() => BlackHoleHelper.GetBlackHoleIncreasedScore(isRobot: false);
}

public sealed class OpponentReleasedBlackHoleEffect : BlackHoleEffect
{
    /// <summary>The other side has worked it out. Anything but a whole number takes nothing.</summary>
    protected override int BlackHoleScore() => Param is int score ? score : 0;
}
