using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>What is heard of a place. Lists hold one sound for each stage of its device.</summary>
/// <param name="isLoop">The work sound lasts until the product is done.</param>
/// <param name="isNotFade">It then ends at once.</param>
sealed class PlaceSounds(
    ProductContainer place, TapContainerSound touchSound, List<DeviceWorkingSound> workSounds, bool isLoop, bool isNotFade,
    DeviceCompleteSound completeSound, List<DeviceCookedSound> cookedSounds)
{
    readonly DeviceSound _sound = new();

    public void Follow() => _sound.Follow(place.Object);

    public void PlayTouch() => SEManager.Instance.Play(touchSound.Convert2SoundEffect());

    public void PlayWorking()
    {
        StopWorking();   // of the step before: nobody could end it afterwards
        if (workSounds.Count > 0) _sound.PlayWorking(OfStage(workSounds).Convert2SoundEffect(), isLoop);
    }

    public void PlayCooked()
    {
        StopWorking();
        SEManager.Instance.Play(completeSound.Convert2SoundEffect());
        if (cookedSounds.Count > 0) _sound.PlayLooping(OfStage(cookedSounds).Convert2SoundEffect());
    }

    /// <summary>The product is gone, done or not.</summary>
    public void StopAll()
    {
        StopWorking();
        StopCookedMusic();
    }

    public void StopCookedMusic()
    {
        if (cookedSounds.Count > 0) _sound.Stop(OfStage(cookedSounds).Convert2SoundEffect(), isNeedFade: true);
    }

    void StopWorking()
    {
        if (isLoop && workSounds.Count > 0) _sound.Stop(OfStage(workSounds).Convert2SoundEffect(), !isNotFade);
    }

    T OfStage<T>(List<T> sounds) => sounds[Math.Clamp(Stage.Of(place.ContainerGroup.LinkedIdForCookerTime) - 1, 0, sounds.Count - 1)];
}
