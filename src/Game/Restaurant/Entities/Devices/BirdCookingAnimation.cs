using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>A bird that flies off while its place cooks, comes back with the product, and tosses it to whoever gets it.</summary>
public sealed class BirdCookingAnimation : CookingAnimationWithSkeleton, IProductTransition
{
    /// <summary>Seconds of "work1" and "work2" together.</summary>
    const float FlightTime = 1.5f;

    const float TossTime = 0.5f;
    const float TossSoundDelay = 0.2f;

    Tween? _away;
    Task _toss = Task.CompletedTask;

    protected override void OnStart()
    {
        base.OnStart();
        if (CurProductState == ProductState.None) Loop("idle");
    }

    public Task Transit(SceneObject? target) => _toss.IsCompleted ? _toss = Toss() : _toss;

    public override void ListClips(ClipList clips) => clips.Add(WorkAni, "idle", "work1", "work2", "done", "putdown");

    protected override void PlayCookingAnimation(bool ignoreLv) => Start(DoWork);

    protected override void PlayDoneAnimation(bool ignoreLv)
    {
        _away?.Kill();
        Loop("done");
    }

    /// <summary>A toss ends in "idle" by itself; this is for a product that a card or a thief has taken.</summary>
    protected override void PlayIdleAnimation(bool ignoreLv)
    {
        _away?.Kill();
        if (_toss.IsCompleted) Loop("idle");
    }

    protected override void OnCookerTimerFlowRateChanged()
    {
        if (CurProductState == ProductState.Cooking) WorkAni.SetTimeScale(DynamicTimeScale);
        _away?.TimeScale = DynamicTimeScale;
    }

    async Task DoWork()
    {
        WorkAni.SetTimeScale(DynamicTimeScale);
        if (!await WorkAni.PlayAsync("work1")) return;
        var cookTime = GameConfig.Current.Get<DeviceConfig>().GetCookTime(LinkedId, LevelManager.Instance!.GetEntityLevel(LinkedId));
        Log.Verbose($"cookingTime is {cookTime}");
        Log.Verbose($"intervalTime is {cookTime - FlightTime}");
        _away = Tween.Wait(cookTime - FlightTime, () => WorkAni.PlaySkeletalClip("work2", isLoop: false)).WithDevice(this);
        _away.TimeScale = DynamicTimeScale;
    }

    async Task Toss()
    {
        SEManager.Instance.Play(SoundEffect.PullRod, delay: TossSoundDelay);
        Start(PutDown);
        await this.Delay(TossTime);
    }

    async Task PutDown()
    {
        var area = Object.Get<TapArea>();
        area?.IsEnabled = false;
        WorkAni.SetTimeScale(NormalTimeScale);
        if (await WorkAni.PlayAsync("putdown")) Loop("idle");
        area?.IsEnabled = true;
    }
}
