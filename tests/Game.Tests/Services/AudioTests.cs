/*
 * Exercises the two sound managers, one for effects and one for music, against a game that moves
 * only when the rig lets time pass. Effects are judged by the state of the player that Play
 * returns and by their callbacks, music by its current names and by the level that Heard measures
 * in the mixed output. The managers are reached through static properties, so a rig must be
 * started before either is used.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.GameSetting.Model;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Tests.Services;

public sealed class AudioTests : IDisposable
{
    readonly GameRig _rig = GameRig.Start();

    static SEManager Sounds => SEManager.Instance;

    static BGMManager Music => BGMManager.Instance;

    public void Dispose() => _rig.Dispose();

    [Theory]
    [InlineData(0, 0, null)]
    [InlineData(0, 0.03, 0.8f)]
    [InlineData(0, 0.08, 0.9f)]
    [InlineData(0, 0.2, 1f)]
    [InlineData(1, 0.03, 0.8f)]   // one that still waits counts from its request
    public void A_sound_that_repeats_at_once_is_dropped_or_softened(float delay, double seconds, float? volume)
    {
        Sounds.Play(SoundEffect.OrderComplete, delay: delay);
        _rig.Run(seconds);
        // Play answers null for a dropped sound, and the null volume of the first case stands for
        // that.
        Assert.Equal(volume, Sounds.Play(SoundEffect.OrderComplete)?.CurrentVolume);
    }

    [Fact]
    public void A_paused_kitchen_is_silent_and_goes_on_however_much_is_clicked_meanwhile()
    {
        var ended = 0;
        var frying = Sounds.Play(SoundEffect.Fried, isLoop: true)!;
        var late = Sounds.Play(SoundEffect.Gold, delay: 0.5f, callback: () => ended++)!;
        _rig.Run(0.2);
        LevelEventDefine.GamePause.SendEventMessage();
        // Sixty clicks at 0.2 seconds make 12 seconds, far beyond the 0.5 second delay of the
        // waiting sound. Each click needs a player, and the paused ones must not be handed out for
        // it.
        for (var click = 0; click < 60; click++)
        {
            Assert.NotNull(Sounds.Play(SoundEffect.ClickButton));
            _rig.Run(0.2);
        }
        Assert.Equal((AudioPlayer.State.Pause, "Fried", 0), (frying.CurrentState, frying.CurrentAudioName, ended));
        Sounds.ChangeState(true);   // the settings window does not end the pause
        Assert.Equal(AudioPlayer.State.Pause, frying.CurrentState);

        // The delay goes on where it stood: 0.2 seconds passed before the pause and 0.2 pass now,
        // so 0.4 of 0.5 are over and the sound still waits. The next 1.5 seconds let it start and
        // end once.
        LevelEventDefine.GameRunning.SendEventMessage();
        _rig.Run(0.2);
        Assert.Equal((AudioPlayer.State.Playing, AudioPlayer.State.Delay), (frying.CurrentState, late.CurrentState));
        _rig.Run(1.5);
        Assert.Equal((AudioPlayer.State.Playing, 1), (frying.CurrentState, ended));
        Assert.Empty(_rig.Errors);
    }

    [Fact]
    public void One_sound_too_many_takes_the_place_of_another_without_ending_it_for_its_owner()
    {
        var ended = 0;
        // As many different effects as there are players, all looping, so that each player is
        // taken and none becomes free by itself.
        var loops = Enum.GetValues<SoundEffect>().Where(effect => effect != SoundEffect.None).Take(Sounds.AudioPlayerNum)
            .Select(effect => Sounds.Play(effect, isLoop: true, callback: () => ended++)!).ToList();
        Assert.Equal(Sounds.AudioPlayerNum, loops.Distinct().Count());

        var last = Sounds.Play(SoundEffect.MealBurnt);
        Assert.Contains(last, loops);
        // The loop that lost its player must not hear its callback, since it did not end; the
        // shortage is recorded as a single error instead.
        Assert.Equal((0, 1), (ended, _rig.Errors.Count()));
    }

    [Fact]
    public void A_fade_is_heard_and_its_end_tells_whoever_waits()
    {
        var told = new List<string>();
        Music.Play(Tone);
        Music.FadeIn(1, () => told.Add("risen"));
        // The rise takes 1 second, so the measurements end at 0.1, 0.6 and 1.2 seconds: about a
        // tenth, about 0.6 and the full level.
        Assert.InRange(Heard(0.1), 0.01, 0.2);
        Assert.InRange(Heard(0.5), 0.4, 0.7);
        Assert.InRange(Heard(0.6), 0.99, 1.01);
        Music.FadeOut(0.4f, () => told.Add("fallen"));
        Assert.InRange(Heard(0.5), 0, 0.1);
        Assert.Equal(["risen", "fallen"], told);
        Assert.False(Music.IsPlaying());

        var frying = Sounds.Play(SoundEffect.Fried, isLoop: true, callback: () => told.Add("fried"))!;
        var baking = Sounds.Play(SoundEffect.Pancake, isLoop: true, callback: () => told.Add("baked"))!;
        // A paused player has no running fade to wait for, so the fade below puts it into Wait at
        // once. Its callback stays silent, which is why "baked" is missing from the final list.
        baking.Pause();
        Sounds.FadeOut(0.4f);   // one that stands still just ends
        Assert.Equal(AudioPlayer.State.Wait, baking.CurrentState);
        // Stopping by name touches a player only if it plays that name. This one plays Fried, so
        // its fade runs on and ends with "fried".
        Sounds.Stop(SoundEffect.Pancake, frying, isNeedFade: false);   // that player plays something else
        _rig.Run(0.5);
        Assert.Equal(["risen", "fallen", "fried"], told);
    }

    [Fact]
    public void The_newest_music_wins_and_the_switch_is_kept_for_the_next_game()
    {
        CoreServices.Start();
        // Both fades are asked for before any time passes, so the second must displace the first
        // even while it is still starting.
        BGMSwitcher.FadeIn(Bgm.Main, 3);
        BGMSwitcher.FadeIn(Bgm.Restaurant1_2, 3);
        _rig.Run(1);
        Assert.Equal(["Restaurant1_2"], Music.GetCurrentAudioNames());
        BGMSwitcher.CrossFade(Bgm.Main, 1);
        // During a cross fade both songs count as current, the leaving one first; after 1.1
        // seconds the 1 second fade is over and one is left.
        Assert.Equal(["Restaurant1_2", "Main"], Music.GetCurrentAudioNames());
        _rig.Run(1.1);
        Assert.Equal(["Main"], Music.GetCurrentAudioNames());

        GameSettingProfile.Current.SetMusicEnabledStatus(false);
        Music.ChangeState(false);
        // The second game reads its settings from the same data folder, so the switch has to be
        // written out before that game starts.
        GameSave.Current.SaveFile();
        using var next = GameRig.Start(_rig.Game.Data.Root);
        CoreServices.Start();
        BGMSwitcher.FadeIn(Bgm.Main, 0.5f);
        next.Run(1);
        // Music that is switched off is held at its beginning instead of being refused, so
        // switching it on plays the song from 0 and one second later it stands at about 1.
        Assert.Equal((AudioPlayer.State.Pause, 0f), (Music.AudioPlayer.CurrentState, Music.AudioPlayer.PlayedTime));
        Music.ChangeState(true);
        next.Run(1);
        Assert.Equal(1, Music.AudioPlayer.PlayedTime, 0.05);
    }

    [Fact]
    public void Every_effect_has_a_sound_of_its_own_name_that_somebody_else_can_stop()
    {
        foreach (var effect in Enum.GetValues<SoundEffect>().Where(effect => effect != SoundEffect.None))
        {
            var player = Sounds.Play(effect, isLoop: true);
            Assert.True(player != null, $"{effect} is silent");
            // Stopping works only under the name being played, so reaching Wait proves that the
            // clip is named like the enum member.
            player.Stop(effect.ToString());
            Assert.True(player.CurrentState == AudioPlayer.State.Wait, $"{effect} has another name");
        }
        Assert.Equal(SoundEffect.TapPaste, TapContainerSound.TapPaste.Convert2SoundEffect());
        Assert.Equal(SoundEffect.None, DeviceCookedSound.None.Convert2SoundEffect());
        Assert.Null(Sounds.Play(SoundEffect.None));
    }

    [Theory]
    [InlineData("ui://Kit/ButtonGreen", null, SoundEffect.ClickButton)]
    [InlineData("ui://Kit/ButtonGreen", "GoalDish", SoundEffect.GoalDish)]
    [InlineData("ui://Kit/ButtonGreen", "10015", SoundEffect.LuckySpin_Reward)]
    [InlineData("ui://Kit/ButtonGreen", "ClickButton2", SoundEffect.ClickButton)]   // a name without a sound
    [InlineData("ui://Kit/ButtonGreen", ButtonSounds.Silent, SoundEffect.None)]
    [InlineData("ui://Kit/Switch", null, SoundEffect.ClickSwitch)]                  // authored so
    [InlineData("ui://Kit/Tab", null, SoundEffect.ClickSwitch)]
    public void A_button_sounds_as_it_is_authored_or_told(string url, string? data, SoundEffect expected)
    {
        // Data outranks the authored sound when it names an effect or gives its number; an unknown
        // name falls back to the button's own.
        var button = (Button)_rig.Put(url);
        button.Data = data;
        Assert.Equal(expected, ButtonSounds.SoundOf(button));
    }

    /// <summary>
    /// Every sample is 8192, a quarter of the 16-bit range, so a single sample of the mix tells the
    /// level and Heard multiplies by 4 to get 1.
    /// </summary>
    static SoundClip Tone => new("Tone", [.. Enumerable.Repeat((short)8192, SoundClip.Rate * 2)], loops: true);

    /// <summary>Lets time pass and answers how loud the tone is then: 1 is its full level.</summary>
    double Heard(double seconds)
    {
        var game = _rig.Game;
        game.HasSoundCard = true;
        var frame = new float[SoundClip.Rate / 60 * 2];
        // Taking off half a frame guards the count against rounding: 0.1 seconds gives a bound of
        // 5.5 and therefore 6 frames.
        for (var i = 0; i < seconds * 60 - 0.5; i++)
        {
            game.Step();
            game.Mixer.Mix(frame);
        }
        game.HasSoundCard = false;
        return frame[^1] * 4;
    }

    [Fact]
    public void Music_that_a_new_save_switches_on_is_heard()
    {
        _rig.Await(Music.Play(Bgm.Main));
        Music.ChangeState(false);
        Music.Reset();
        // Single also demands that one player, and no second one, holds the song after the reset.
        var player = Music.AudioPlayerList.Single(one => one.CurrentState != AudioPlayer.State.Wait);
        Assert.Equal((AudioPlayer.State.Playing, 1), (player.CurrentState, player.CurrentVolume));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Music_changes_also_while_it_is_switched_off(bool rises)
    {
        var calls = 0;
        _rig.Await(Music.Play(Bgm.Main));
        Music.ChangeState(false);
        if (rises) BGMSwitcher.FadeOutAndFadeIn(Bgm.Restaurant1, 1, 1, callback: () => calls++);
        else BGMSwitcher.FadeOut(Bgm.Restaurant1, 1, callback: () => calls++);
        // The change must finish although nothing is heard, or this wait would not end; the count
        // checked later shows that switching on does not report it again.
        _rig.Until(() => calls > 0);
        Music.ChangeState(true);
        _rig.Run(3);
        Assert.Equal(1, calls);
        Assert.Equal([nameof(Bgm.Restaurant1)], Music.GetCurrentAudioNames());
    }
}
