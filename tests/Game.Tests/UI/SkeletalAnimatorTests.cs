/*
 * Tests how a SkeletalAnimator plays clips and reports their end, on the truck of the loading
 * cover. The callbacks append to _heard, so one string shows which of them ran, how often and in
 * what order.
 */
using Torvik.Quenbar.Assets.Loading;

namespace Torvik.Quenbar.Tests.UI;

public sealed class SkeletalAnimatorTests : IDisposable
{
    const string Clip = "idle";   // 1.2 s

    readonly GameRig _rig = GameRig.Start();
    /// <summary>
    /// Has to stay below _rig: field initialisers run from top to bottom, and the template comes
    /// from the game that the rig starts.
    /// </summary>
    readonly SkeletalAnimator _truck = Game.Current.Templates.Create(LoadingCover.Car)!.Get<SkeletalAnimator>()!;
    string _heard = "";

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void Only_the_newest_clip_tells_its_end_and_only_once()
    {
        _truck.PlaySkeletalClip(Clip, true, () => _heard += "first ");
        _rig.Run(0.5);
        _truck.PlaySkeletalClip(Clip, true, () => _heard += "second ");
        // After 1.4 s in all the first clip would have ended, but the second has played only 0.9
        // of its 1.2 s, so nothing may be heard yet.
        _rig.Run(0.9);
        Assert.Equal("", _heard);
        // The looping clip now passes its end several times and still reports it once.
        _rig.Run(3);
        Assert.Equal("second ", _heard);
    }

    [Fact]
    public void A_clip_that_the_figure_lacks_is_a_mistake_and_counts_as_ended()
    {
        Assert.Null(_truck.PlaySkeletalClip("dance", false, () => _heard += "ended"));
        // The callback runs within the call, without any game time, so code that waits for the end
        // does not hang.
        Assert.Equal("ended", _heard);
        Assert.False(_truck.TryPlaySkeletalClip("dance", false));
        Assert.Contains("dance", Assert.Single(_rig.TakeMistakes()));
    }

    [Fact]
    public void A_clip_set_while_it_stands_still_waits()
    {
        _truck.PauseAnimation();
        _truck.PlaySkeletalClip(Clip, false, () => _heard += "ended");
        _rig.Run(3);
        Assert.True(_truck.IsPause());
        Assert.Equal("", _heard);
        _truck.RunAnimation();
        _rig.Run(1.3);
        Assert.Equal("ended", _heard);
    }

    [Fact]
    public void Clips_follow_each_other_at_their_own_speed()
    {
        _truck.PlaySkeletalClip([new(Clip, false, 2), new(Clip, false, 0.5f, 0, () => _heard += "ended")]);
        // At speed 2 the first clip takes 1.2 / 2 = 0.6 s, so at 0.61 s the second has just taken
        // over with its own speed.
        _rig.Run(0.61);
        Assert.Equal(0.5f, _truck.GetTimeScale());
    }

    [Fact]
    public void Nothing_happens_once_its_object_is_gone()
    {
        _truck.Object.DestroyNow();
        // Unlike a missing clip, a destroyed object does not run the callback.
        Assert.Null(_truck.PlaySkeletalClip(Clip, true, () => _heard += "ended"));
        Assert.Equal((0, ""), (_truck.GetTimeScale(), _heard));
    }
}
