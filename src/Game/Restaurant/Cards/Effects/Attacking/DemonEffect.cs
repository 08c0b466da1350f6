/*
 * Plays an attack that takes up to Params[0] hearts from each waiting guest of the victim and
 * draws them to the attacking figure. The base class runs the timeline in ShowEffect and leaves
 * Enter and ShowAbsorbHeart to the two sealed classes. AbsorbAtCounter and AbsorbInSeatStrip both
 * lower the mood first and then hand screen places to ShowHearts, which starts one flight per
 * heart. ShowEffect relies on _demonObj, which PreLoadEffect sets; CardEffect.Show awaits that
 * load before the show begins.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>An imp sucks hearts out of the other side's waiting guests. Its time runs on in a pause.</summary>
public abstract class DemonEffect : AttackEffect
{
    /// <summary>Seconds in which a guest who has lost hearts loses no more patience.</summary>
    protected const float MoodPause = 1.5f;

    const string Folder = Prefabs + "Demon/";

    SceneObject _demonObj = null!;

    /// <summary>Hearts that each guest loses.</summary>
    protected int AbsorbCount => (int)CardEntry.Params[0];

    protected abstract float Scale { get; }

    protected abstract void Enter();

    protected abstract void ShowAbsorbHeart();

    protected override async Task PreLoadEffect() => _demonObj = await GraphEffect.Load(Folder + "DemonEffect.prefab", Scale);

    protected override async Task ShowEffect()
    {
        ShowBlackMask();
        Enter();
        _demonObj.Play("work");
        PlaySound(SoundEffect.SkillDemonShow);
        PlaySound(SoundEffect.SkillDemonVampirism, delay: 0.7f);
        PlaySound(SoundEffect.SkillDemonLaughter, delay: 3.3f);
        await DelayThroughPause(1.1f);
        ShowAbsorbHeart();
        await DelayThroughPause(3.7f);
        await HideBlackMask();
    }

    /// <summary>The victim's guests who wait at this counter.</summary>
    protected void AbsorbAtCounter()
    {
        foreach (var guest in LevelManager.Instance!.CustomerManager.GetWaitingCustomers(VictimType))
        {
            // A heart that is partly left counts as whole: with 2.3 hearts and an AbsorbCount of
            // 2, has is 3 and lost is 2, so hearts 3 and 2 fly, the upper one first.
            var has = (int)MathF.Ceiling(guest.CurrentHeartCount);
            var lost = Math.Min(has, AbsorbCount);
            if (!guest.Menu.IsOpening || lost < 1) continue;
            guest.ModifyMoodByHeartCount(-lost, MoodPause);
            ShowHearts([.. Enumerable.Range(0, lost).Select(i => Display.Heart(guest, has - i))], guest.SeatIndex, new(0, 15), scale: 130);
        }
    }

    /// <param name="places">Of one guest's lost hearts, the first to go first.</param>
    /// <param name="spread">How far they move apart.</param>
    protected void ShowHearts(IReadOnlyList<Vector2> places, int seatIndex, Vector2 spread, float scale)
    {
        var middle = (places.Count - 1) / 2f;
        foreach (var (i, place) in places.Index())
        {
            // Whole steps away from the middle, on both sides. Three hearts get -1, 0 and 1 times
            // spread; two get -1 and 1, because the half step is rounded up and none stays in the
            // middle.
            var apart = MathF.Sign(i - middle) * MathF.Ceiling(Math.Abs(i - middle)) * spread;
            Start(() => ShowHeartFlyEffect(place + apart, i, seatIndex, scale));
        }
        PlaySound(SoundEffect.SkillDemonShowHeart);
        PlaySound(SoundEffect.SkillDemonHeartFly, delay: 0.92f);
    }

    /// <summary>The inner seats are nearer, so their hearts leave first and arrive sooner.</summary>
    async Task ShowHeartFlyEffect(Vector2 position, int flyIndex, int customerSeatIndex, float scale)
    {
        var holder = AddGraph(position);
        (await holder.Load(Folder + "DemonEffectHeart.prefab", scale)).Play("work");
        var extra = customerSeatIndex switch
        {
            1 => 0.1f,
            3 => 0.05f,
            4 => 0.15f,
            _ => 0,
        };
        // The second heart (flyIndex 1) from seat 4 leaves after 0.15 + 0.08 + 0.95 = 1.18 s and
        // flies for 0.4 s.
        await DelayThroughPause(extra + 0.08f * flyIndex + 0.95f);
        // Read after the wait, so the heart aims at where the figure is when the flight starts.
        var mouth = GraphEffect.Position - new Vector2(0, 20);
        await Tween.Value(position, mouth, customerSeatIndex is 2 or 3 ? 0.3f : 0.4f, now => holder.Position = now).SetTarget(holder);
        holder.Visible = false;
    }
}

/// <summary>The robot's guests lose their hearts where they are seen: at this counter, or in its strip of seats.</summary>
public sealed class SelfReleasedDemonEffect : DemonEffect
{
    const int Hearts = CustomerEntity.HeartNormalNum;

    protected override float Height => 260;

    protected override float Scale => 47;

    protected override void Enter()
    {
        ShowHighlightObject(Display.OpponentSeats, isBeforeEffect: true);
        FlyToOpponent(lift: 50);
    }

    protected override void ShowAbsorbHeart()
    {
        // Only in this kind of battle are the victim's guests handled one by one at the counter;
        // otherwise the loss goes out as a message and is drawn on the seat strip.
        if (LevelManager.Instance is { BattleType: BattleType.PveWithRobot, SameScreenAndStandalone: true }) AbsorbAtCounter();
        else AbsorbInSeatStrip();
    }

    void AbsorbInSeatStrip()
    {
        // ToList fixes the heart counts before the message below is sent; a lazy query would read
        // MoodPercent only afterwards.
        var guests = CardOpponent.WaitingGuests()
            .Select(guest => (guest.SeatIndex, Has: (int)MathF.Ceiling(guest.MoodPercent * Hearts)))
            .Where(guest => Math.Min(guest.Has, AbsorbCount) > 0)
            .OrderBy(guest => guest.SeatIndex)
            .ToList();
        if (guests.Count == 0) return;
        // One message for all guests, as a negative share of a full bar. It carries the full
        // AbsorbCount, while the hearts drawn are limited to what each guest has.
        CustomerEventDefine.SimulatedCustomerModifyMood.SendEventMessage(AbsorbCount / -(float)Hearts, MoodPause);
        foreach (var (seatIndex, has) in guests)
        {
            if (Display.OpponentMoodBar(seatIndex) is not { } bar) continue;
            // The middle of each lost heart as a fraction of the bar's width: with has 3 and two
            // lost, 2.5 / Hearts and then 1.5 / Hearts.
            var lost = Enumerable.Range(0, Math.Min(has, AbsorbCount)).Select(i => new Vector2((has - i - 0.5f) / Hearts, 0.5f));
            ShowHearts([.. lost.Select(part => bar.ToOther(bar.Size * part, Content))], seatIndex, new(-5, 0), scale: 60);
        }
    }
}

public sealed class OpponentReleasedDemonEffect : DemonEffect
{
    protected override CardSpot Spot => new(Stand, CaptionY: 1020);

    protected override float Height => 700;

    protected override float Scale => 100;

    protected override void Enter() => DropIn();

    protected override void ShowAbsorbHeart() => AbsorbAtCounter();
}
