/*
 * Runs a slot machine that draws one dish ordered by the releaser's guests and flies portions of
 * it to them. PreLoadEffect builds the machine and its three reels, which the later steps rely on.
 * ShowEffect then spins the reels, draws the dish in PlayStopAnimation, stops each reel on it,
 * serves it and hides the machine. If nothing can be served, NoDish travels the same path: the
 * reels still stop, but the lights and the serving are left out.
 */
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>A slot machine draws one of the dishes that its side's guests wait for, and serves it to them.</summary>
public abstract class SlotMachineEffect : CardEffect
{
    const int Reels = 3;

    readonly List<SlotMachineRandomContent> _randomContents = [];
    UIComponent _compSlotMachine = null!;
    UIComponent _compSlotMachineBase = null!;
    SceneObject _top = null!;

    protected override CardSpot Spot => new(new(Content.Width / 2, 560), Scale: 1.2f, CaptionY: 1050);

    /// <summary>
    /// Looked up through _top, so it can be used only after PreLoadEffect has loaded that object.
    /// </summary>
    SkeletalAnimator Body => _top.Animator("Body");

    protected override async Task PreLoadEffect()
    {
        _compSlotMachine = Content.Insert(CardParts.Make("CompSlotMachine"), Content.IndexOf(GraphEffect));
        _compSlotMachine.Position = new((Content.Width - _compSlotMachine.Width) / 2, 0);
        _compSlotMachineBase = _compSlotMachine.Child<UIComponent>("CompBase")!;
        await _compSlotMachineBase.Child<Graph>("GraphDown")!.Load(Prefabs + "SlotMachine/SlotMachineDown.prefab");
        _top = await _compSlotMachineBase.Child<Graph>("GraphTop")!.Load(Prefabs + "SlotMachine/SlotMachineTop.prefab");
        // The reels' components are numbered from 1. Creating a reel already fills its slots with
        // dishes of the level.
        for (var i = 1; i <= Reels; i++) _randomContents.Add(new(_compSlotMachineBase.Child<UIComponent>($"CompRandomContent{i}")!));
    }

    protected override async Task ShowEffect()
    {
        using var shown = new ShownEffect(nameof(CardEffect));
        await PlayShowAnimation();
        var targetOrderId = await PlayStopAnimation();
        SendSkillPreparationStageEndMessage();
        // NoDish is -1 and not the int default 0, which would pass this check and be served as a
        // dish id.
        if (targetOrderId != SlotMachineRandomContent.NoDish) await PlayServeAnimation(targetOrderId);
        await PlayHideAnimation();
    }

    async Task PlayShowAnimation()
    {
        // Started before the machine comes in, so that the reels are already turning when it
        // appears.
        foreach (var reel in _randomContents) reel.StartRandom();
        ShowBlackMask();
        PlaySound(SoundEffect.SkillSlotMachine1, delay: 0.1f);
        await _compSlotMachine.Transition("Show")!.PlayAsync();
        await Delay(0.4f);
    }

    /// <returns>The dish that was drawn.</returns>
    async Task<int> PlayStopAnimation()
    {
        Body.PlaySkeletalClip("work", isLoop: false);
        await Delay(Body.GetAnimationTime("work") + 0.2f);
        // Drawn only now, after the clip, so that the choice reflects the orders open at this
        // moment and not those at the start of the spin.
        var targetOrderId = GetTargetOrderId();
        var stops = new List<Task>();
        foreach (var reel in _randomContents)
        {
            // The reels get the same id and so always match. They start to stop 0.15 s apart and
            // settle for 0.5 s each, so the last is still moving when the loop ends and has to be
            // awaited.
            stops.Add(reel.EndRandom(targetOrderId));
            await Delay(0.15f);
        }
        await Task.WhenAll(stops);
        if (targetOrderId == SlotMachineRandomContent.NoDish) return targetOrderId;
        _top.Animator("Lights").PlaySkeletalClip("work", isLoop: true);
        _top.Part("Selected").IsActive = true;
        PlaySound(SoundEffect.SkillSlotMachine2);
        // Needs EndRandom to have run on each reel, since that picks the slot which is enlarged
        // here.
        foreach (var reel in _randomContents) reel.PlaySelectedAnimation();
        await Delay(0.3f);
        return targetOrderId;
    }

    List<BaseOrderEntity> GetAllCanCompleteOrder() => LevelManager.Instance!.CustomerManager.GetAllCanCompleteOrder(ReleaserType);

    /// <summary>Each wanted dish has the same chance, however many have ordered it.</summary>
    int GetTargetOrderId() =>
        RandomUtils.RandomizeList(GetAllCanCompleteOrder().Select(order => order.Id).Distinct())
            .FirstOrDefault(SlotMachineRandomContent.NoDish);

    async Task PlayServeAnimation(int targetOrderId)
    {
        Body.PlaySkeletalClip("open", isLoop: false);
        await Delay(0.2f);
        // Asks for the orders again, because they may have changed since the draw while the reels
        // came to rest.
        var matching = GetAllCanCompleteOrder().Where(order => order.Id == targetOrderId);
        // Params[0] is cut to a whole number and limits the portions. They are disposed when the
        // method ends, which is after the flights have been awaited.
        using var portions = new CardPortions(CardPortions.InRounds(matching, (int)CardEntry.Params[0]), ReleaserType);
        var flights = new List<Task>();
        foreach (var portion in portions)
        {
            flights.Add(ShowServeAnimation(portion));
            await Delay(0.1f);
        }
        await Task.WhenAll(flights);
        Body.PlaySkeletalClip("close", isLoop: false);
    }

    async Task ShowServeAnimation(CardPortion portion)
    {
        // A portion that can't be taken any more gets no dish and no flight; the others go on.
        if (!portion.Take()) return;
        // Disposal lands the dish if the flight hasn't done so, so an exception on the way doesn't
        // leave the portion hanging. Show has to come first, as Flight and Picture throw before
        // it.
        using var dish = new ServedDish(portion, Content, Content.IndexOf(GraphEffect) + 1);
        dish.Show(Display.Centre(_compSlotMachineBase.Child("ServingPoint")!));
        await dish.Flight.AddTrail(ReleaserType);
        var picture = dish.Picture;
        picture.Scale = new(0.56f);
        // Growing and shrinking take 0.2 s each, which matches the 0.4 s flight, so the dish
        // arrives at its normal size.
        _ = picture.ScaleTo(1.2f, 0.2f, Ease.QuadOut).OnComplete(() => picture.ScaleTo(1, 0.2f, Ease.QuadIn));
        await dish.FlyToOrder(0.4f, Ease.SineIn);
    }

    async Task PlayHideAnimation()
    {
        // Also reached when no dish was drawn; the part was then never switched on here, and this
        // changes nothing.
        _top.Part("Selected").IsActive = false;
        await Delay(0.2f);
        _compSlotMachine.Transition("Hide")!.Play();
        await HideBlackMask(0.1f);
    }
}

public sealed class SelfReleasedSlotMachineEffect : SlotMachineEffect;

public sealed class OpponentReleasedSlotMachineEffect : SlotMachineEffect;
