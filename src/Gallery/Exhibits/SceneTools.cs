/*
 * Stages components of a scene in two exhibits, each of which makes a main camera, places the
 * loading cover's car and hangs components on it. One presses the car through a simulated pointer
 * and then drives the camera; the other lets music and a sound start by themselves. In both, the
 * components are attached before the waits that give them time to act.
 */
using Torvik.Quenbar.Assets.Loading;
using Torvik.Quenbar.Common.TKCamera;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>Components that any scene may carry, though none of the game's does so far.</summary>
public static class SceneTools
{
    [Exhibit("World/A thing to press, a camera that moves")]
    public static void PressAndMove(Showcase show)
    {
        var eye = new SceneObject("Main Camera");
        eye.Add<Camera>();
        var camera = eye.Add<CameraController>();
        var truck = show.Place(LoadingCover.Car);
        truck.Add(new TapBox { Size = new(6) });
        truck.Add<BtnAni>();
        // The pointer works in pixels, so the truck's world position goes to the stage through the
        // camera and from there through the view's ToPixels matrix.
        show.Run(0.1).Game.Pointers.PressAt(0, Vector2.Transform(Camera.ToStage(truck.WorldPosition), show.Game.View.ToPixels));
        // Waiting for the scale to drop below 0.91 catches the car while it is held down; the
        // pointer is released only after the shot.
        show.Until(() => truck.Scale.X < 0.91f).Shot("pressed").Game.Pointers.CancelAll();
        camera.MoveToTarget(new(2, 3, 0), duration: 1, delay: 0, overWrite: false);
        camera.ZoomToValue(7, duration: 1);
        show.Strip("camera", 1.2).Until(() => !camera.IsMoving);
    }

    [Exhibit("World/A thing with its own sound and music")]
    public static void OwnSounds(Showcase show)
    {
        new SceneObject("Main Camera").Add<Camera>();
        var (music, effects) = (BGMManager.Instance, SEManager.Instance);
        var truck = show.Place(LoadingCover.Car);
        truck.Add(new BGMAssistant { Clip = music.Data.GetBgmAssetPathByEnum(Bgm.Main)!, IsAutoPlay = true, FadeInDuration = 1 });
        var horn = effects.Data.GetSoundEffectAssetPathByEnum(SoundEffect.SkillFoodTrucksEffect)!;
        truck.Add(new SEAssistant { Clip = horn, IsAutoPlay = true });
        show.Until(() => music.GetCurrentAudioNames().Count > 0 && effects.GetCurrentAudioNames().Count > 0).Shot();
    }
}
