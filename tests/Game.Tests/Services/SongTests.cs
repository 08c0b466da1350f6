/*
 * Listens to the mixed output to see how songs yield to scene changes, a won level and a won duel.
 * Each test brings the game to the moment in question and compares levels from Loudness, which
 * itself moves the game on, so every measurement also uses up time and their order matters.
 */
using Torvik.Quenbar.Duel;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Tests.Services;

/// <summary>What is heard of the songs when something else wants to be heard. The effects are switched off here.</summary>
public class SongTests
{
    [Fact]
    public void A_song_dies_away_with_its_scene_and_the_next_one_rises()
    {
        using var rig = GameRig.InMainScene();
        rig.Run(3);
        SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameMain);
        // The old song is still heard from 0.15 to 0.25 seconds after the jump and must be gone
        // from 0.35 on.
        rig.Run(0.15);
        Assert.NotEqual(0, Loudness(rig, seconds: 0.1));
        rig.Run(0.1);
        Assert.Equal(0, Loudness(rig, seconds: 0.1));
        rig.Until<IMainWindow>();
        rig.Run(1);
        Assert.NotEqual(0, Loudness(rig, seconds: 1));
    }

    [Fact]
    public void A_won_level_has_its_tune_to_itself()
    {
        using var rig = GameRig.InLevel(21001001, change: level => level.Limits = new() { Timer = 6 });
        RestaurantSceneController.CheckPlayBgm(RestaurantSceneController.GetRestaurantId());
        rig.Run(3);
        var full = Loudness(rig, seconds: 1);
        LevelEventDefine.AddGoalScoreByCard.SendEventMessage(PlayerType.Player, 1000, LevelGoal.Gold);
        rig.Until(() => GameRig.Level.IsFinish);
        // The song is pushed down but not cut: at least 2 and at most 50 percent of its level
        // before the win.
        Assert.InRange(Loudness(rig, seconds: 0.5), full * 0.02, full * 0.5);
        rig.Run(3);
        Assert.InRange(Loudness(rig, seconds: 1), full * 0.5, full * 2);
    }

    [Fact]
    public void The_fanfare_of_a_won_duel_has_no_song_beside_it()
    {
        using var rig = GameRig.InMainScene();
        rig.InSeason().PrepareDuel().Tap("BtnPlay").Until(() => LevelManager.Instance is { IsRunning: true }, 30);
        rig.Run(2);
        LevelEventDefine.AddGoalScoreByCard.SendEventMessage(PlayerType.Player, 1000, LevelGoal.Gold);
        rig.SkipDuelTo(2).Until<RestaurantPvpResultWindow>();
        Assert.NotEqual(0, Loudness(rig, seconds: 0.5));
        // The fanfare is awaited by name, since effects are muted by now and would not show in the
        // level.
        rig.Until(() => rig.Sounds.Contains(nameof(SoundEffect.PvpVictory))).Run(0.4);
        Assert.Equal(0, Loudness(rig, seconds: 1));
    }

    /// <summary>The mean level of what is heard from now on.</summary>
    static double Loudness(GameRig rig, double seconds)
    {
        // Muting the effects leaves only songs in the measurement, and they stay muted afterwards.
        SEManager.Instance.ChangeState(false);
        rig.Game.HasSoundCard = true;
        var (frame, frames, heard) = (new float[SoundClip.Rate / 60 * 2], (int)Math.Round(seconds * 60), 0.0);
        for (var i = 0; i < frames; i++)
        {
            rig.Game.Step();
            rig.Game.Mixer.Mix(frame);
            // Each frame adds its share, so the sum is already the mean: 0.1 seconds are 6 frames,
            // each counting a sixth.
            heard += frame.Average(Math.Abs) / frames;
        }
        rig.Game.HasSoundCard = false;
        return heard;
    }
}
