using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>A big drone flies by; for a while small ones then carry every dish that its side has ready to whoever ordered it.</summary>
public abstract class UAVEffect : CardEffect
{
    const string Folder = Prefabs + "UAV/";
    const float ServeInterval = 0.2f;
    const float DroneScale = 70;
    const float ClimbTime = 0.3f;

    /// <summary>Units a second.</summary>
    const float Speed = 3000;

    static readonly Vector2 AboveDish = new(0, -80);
    static readonly Vector2 Climb = new(0, -150);

    /// <summary>Who started lower on the screen flies in front.</summary>
    readonly List<(UIComponent CompOrder, float SourcePosY)> _compOrderList = [];

    SceneObject _uavObj = null!;

    /// <summary>Dishes that still fly land within it.</summary>
    protected override float DisposeDelay => 2;

    protected abstract float Scale { get; }

    /// <summary>The side's work tables are not frozen.</summary>
    protected abstract bool CanServe { get; }

    /// <summary>Seconds.</summary>
    float AutoServerDuration => CardEntry.Params[0];

    protected override async Task PreLoadEffect() => _uavObj = await GraphEffect.Load(Folder + "UAVEffect.prefab", Scale);

    protected override Task ShowEffect() => Task.WhenAll(StartAutoServer(), ShowUAV());

    /// <summary>Starts a delivery for each dish that is ready and wanted.</summary>
    protected abstract void AutoServer(LevelManager level);

    async Task ShowUAV()
    {
        GraphEffect.Visible = true;
        ShowBlackMask();
        PlaySound(SoundEffect.SkillUAV1, delay: 0.1f);
        _uavObj.Play("idle");
        await HideBlackMask(1.8f);
        HideHighlightObject(Display.Card(ReleaserType));
        GraphEffect.Visible = false;
    }

    async Task StartAutoServer()
    {
        await Delay(0.7f);
        SendSkillPreparationStageEndMessage(AutoServerDuration);
        LevelEventDefine.AddBuff.SendEventMessage(ReleaserType, CardEntry.Id, BuffType.AutoServer, 0, AutoServerDuration);
        var level = LevelManager.Instance!;
        for (var end = level.IntervalTime + AutoServerDuration; level.IntervalTime < end && !GameIsFinished;)
        {
            if (level.IsRunning && CanServe) AutoServer(level);
            await Delay(ServeInterval);
        }
    }

    /// <summary>A small drone comes down on a dish, carries it to its order and climbs away.</summary>
    /// <param name="source">In units of the content.</param>
    /// <param name="pickUp">Called once, whatever happens.</param>
    protected void ShowAutoServer(CardPortion portion, Vector2 source, Action pickUp) => Start(async () =>
    {
        using var shown = new ShownEffect(nameof(CardEffect));
        using var pickedUp = new Arrival(pickUp);
        if (!portion.Take()) return;
        var inFront = _compOrderList.Where(other => other.SourcePosY >= source.Y).Select(other => Content.IndexOf(other.CompOrder));
        using var dish = new ServedDish(portion, Content, inFront.DefaultIfEmpty(Content.Count).Min());
        dish.Show(source);
        dish.Picture.Visible = false;
        var body = dish.Flight.Body;
        _compOrderList.Add((body, source.Y));
        var drone = body.Add(new Graph { Position = AboveDish + Climb, Alpha = 0 });
        (await drone.Load(Folder + "UAVServer.prefab", DroneScale)).Play("idle2", isLoop: true);
        await Hover(drone, AboveDish, alpha: 1);
        dish.Picture.Visible = true;
        pickedUp.Tell();
        PlaySound(SoundEffect.SkillUAV2);
        await dish.FlyToOrder(Math.Clamp(Vector2.Distance(dish.Flight.Place, dish.Target) / Speed, 0.3f, 0.6f), Ease.SineIn);
        await Hover(drone, AboveDish + Climb, alpha: 0);
        _compOrderList.RemoveAll(other => other.CompOrder == body);
        body.Dispose();
    });

    static Tween Hover(Graph drone, Vector2 place, float alpha)
    {
        _ = drone.FadeTo(alpha, ClimbTime);
        return drone.MoveTo(place, ClimbTime, Ease.QuadOut);
    }
}

public sealed class SelfReleasedUAVEffect : UAVEffect
{
    protected override float Scale => 100;

    protected override bool CanServe => LevelManager.Instance!.WorktableIsRunning;

    protected override void InitRootSizeAndPosition() => GraphEffect.Position = new(Content.Width / 2, 300);

    protected override void AutoServer(LevelManager level)
    {
        foreach (var (portion, place, pickUp) in ReadyDish.PromiseAll(level, fromAnyPlace: false))
            ShowAutoServer(portion, UiToolkitUtils.GetLocalPosition(place, Content), pickUp);
    }
}

/// <summary>The robot's drones fetch its ready dishes from its chef.</summary>
public sealed class OpponentReleasedUAVEffect : UAVEffect
{
    protected override CardSpot Spot => CardSpot.Small(GraphEffect.Position);

    protected override float Scale => 50;

    protected override bool CanServe => CardOpponent.CooksForOurGuests;

    protected override void InitRootSizeAndPosition() => GraphEffect.Position = new(Content.Width * 0.75f, 300);

    protected override void AutoServer(LevelManager level)
    {
        // one at a time, as they all start at the same place
        if (level.CustomerManager.GetAllCanCompleteOrder(ReleaserType).Find(order => CardOpponent.HasReady(order.Id)) is not { } wanted)
            return;
        CardOpponent.GiveAway(wanted.Id);
        ShowAutoServer(CardPortion.Reserve(wanted, ReleaserType), Display.Chef(ReleaserType) ?? GraphEffect.Position, () => { });
    }
}
