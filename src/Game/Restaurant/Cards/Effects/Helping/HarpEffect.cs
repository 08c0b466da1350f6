/*
 * Plays a harp while hearts fly from it to the releaser's waiting guests and refill their
 * patience. ShowEffect runs the harp with its black mask and the hearts side by side and ends when
 * both are done. ShowFlyHeart goes through the guests by seat, ShowCustomerFlyHeart fixes which
 * hearts of a guest get filled, and HeartFly carries one heart there and lets HeartFlyEnd apply
 * it. Guests can change during these waits, so their state is checked again at each stage.
 */
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>A harp plays; hearts burst out of it and dive into the empty places of each waiting guest's patience.</summary>
public abstract class HarpEffect : CardEffect
{
    const float Height = 270;
    const float BurstRadius = 70;

    SceneObject _harpEffect = null!;

    /// <summary>The most hearts for one guest, and how many a guest has at least in the end. It may be a fraction.</summary>
    float Hearts => CardEntry.Params[0];

    /// <summary>
    /// Hearts start at this position and their burst points are measured from it, so moving the
    /// harp moves them too.
    /// </summary>
    protected override void InitRootSizeAndPosition() => GraphEffect.Position = new(Content.Width / 2, Height);

    protected override async Task PreLoadEffect() => _harpEffect = await GraphEffect.Load(Prefabs + "HarpEffect.prefab");

    protected override Task ShowEffect() => Task.WhenAll(ShowHarp(), ShowFlyHeart());

    async Task ShowHarp()
    {
        ShowBlackMask();
        GraphEffect.Visible = true;
        _harpEffect.Play("idle");
        PlaySound(SoundEffect.SkillHarpEffect);
        await Delay(1.6f);
        await HideBlackMask();
    }

    async Task ShowFlyHeart()
    {
        await Delay(0.9f);
        SendSkillPreparationStageEndMessage();
        var (shows, flyDelay) = (new List<Task>(), 0f);
        foreach (var customer in LevelManager.Instance!.CustomerManager.GetWaitingCustomers(ReleaserType)
            .OrderBy(customer => customer.SeatIndex))
        {
            // The list was sorted before the first wait, so a guest may have stopped waiting by
            // the time the loop gets there.
            if (!customer.IsWaiting) continue;
            shows.Add(ShowCustomerFlyHeart(customer, flyDelay));
            flyDelay += 0.05f;
            await Delay(0.02f);
            PlaySound(SoundEffect.SkillHarpFly, flyDelay + 0.2f);
        }
        await Task.WhenAll(shows);
    }

    async Task ShowCustomerFlyHeart(CustomerEntity customer, float flyDelay)
    {
        var (flights, has, burst) = (new List<Task>(), (int)customer.CurrentHeartCount, GetMoveStage1BasePoint(customer.SeatIndex));
        // A partly filled heart is filled first. With 2.5 of 5 places filled and Hearts 3, min(5 -
        // 2.5, 3) rounds up to 3, so hearts 3, 4 and 5 fly. With 1.5 of 2 filled, max(2, 3) - 1.5
        // rounds up to 2, and heart 3 lies beyond the bar. The count is kept from going negative,
        // which Enumerable.Range would reject.
        var places = Enumerable.Range(has + 1, GetFlyHeartCount(customer.HeartSumNum, customer.CurrentHeartCount, Hearts))
            .Select(heart => (Heart: heart, Place: Display.Heart(customer, heart)))
            .ToArray();   // fixed before any heart lands: bars grow from below
        for (var i = 0; i < places.Length; i++)
        {
            var hang = GraphEffect.Position + burst + RandomUtils.RandomPointInCircle(BurstRadius);
            // The delay is at least 0.3 s, so the 0.2 s burst is over before the dive begins.
            flights.Add(HeartFly(customer, hang, places[i].Place, flyDelay + i * 0.05f + 0.3f, places[i].Heart));
            await Delay(0.03f);
        }
        await Task.WhenAll(flights);
    }

    /// <summary>How many hearts fly to a guest who has some of the places of a bar filled.</summary>
    public static int GetFlyHeartCount(float places, float filled, float hearts) =>
        Math.Max(0, (int)MathF.Ceiling(Math.Min(Math.Max(places, hearts) - filled, hearts)));

    /// <summary>Hearts burst towards their guest: outer seats lie lower.</summary>
    static Vector2 GetMoveStage1BasePoint(int seatIndex)
    {
        // Y grows downwards. Seat 1 gives about (-225, -130), left of the harp and above it; seat
        // 3 gives about (153, 129), right and below. Seat 2 and numbers under 1 take the last
        // case, the mirror image of seat 3.
        var (side, degrees, distance) = seatIndex switch
        {
            1 => (-1, -30, 260),
            3 => (1, -40, 200),
            >= 4 => (1, 30, 260),
            _ => (-1, 40, 200)
        };
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new Vector2(side * cos, -side * sin) * distance;
    }

    async Task HeartFly(CustomerEntity customer, Vector2 hang, Vector2 place, float delay, int targetHeartCount)
    {
        // Remembered before the first wait, so that a heart sent to one visit isn't credited to a
        // later visit of the same entity.
        var visit = customer.Visit;
        var graph = AddGraph(GraphEffect.Position);
        var heart = await graph.Load(Prefabs + "HarpHeart.prefab");
        _ = graph.MoveTo(hang, 0.2f, Ease.BackOut);
        await Delay(delay);
        await graph.MoveTo(place, 0.3f, Ease.BackIn);
        Vanish(heart.Find("aixin")!);
        if (customer.IsAlive && customer.Visit == visit) HeartFlyEnd(customer, targetHeartCount);
        await Delay(0.15f);
    }

    static void Vanish(SceneObject picture)
    {
        const float Time = 0.25f;
        Tween.Value(picture.Scale, picture.Scale * 2, Time, scale => picture.Scale = scale)
            .WithLevel(picture);
        Tween.Value(picture.Alpha, 0, Time, alpha => picture.Alpha = alpha)
            .SetEase(Ease.SineIn)
            .WithLevel(picture);
    }

    static void HeartFlyEnd(CustomerEntity customer, int targetHeartCount)
    {
        // Checked on landing, as the guest may have stopped waiting or the menu may have closed
        // during the flight.
        if (!customer.IsWaiting || !customer.Menu.IsOpening) return;
        // The bar has to grow before it is filled: with 2 places and heart 3 landing, one place is
        // added. The target is a total and not an increment, so each heart raises the guest to its
        // own number.
        if (customer.HeartSumNum < targetHeartCount)
            customer.AddExtraCustomerHeart(targetHeartCount - customer.HeartSumNum, isAlignBottom: true, duration: 0);
        customer.RecoverHeartByHarpSkill(targetHeartCount);
    }
}

public sealed class SelfReleasedHarpEffect : HarpEffect;

public sealed class OpponentReleasedHarpEffect : HarpEffect;
