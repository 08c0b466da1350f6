using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>What a guest says, in a bubble or without words.</summary>
static class CustomerTalk
{
    /// <summary>Of one kind at a time. A bomb makes every guest cheer for each dish, which would leave no room for other sounds.</summary>
    const int MostVoices = 2;

    /// <summary>The bubble springs open, stands a while and closes: height and seconds of each step, then a wait.</summary>
    static readonly (float Height, float Seconds, float Wait)[] TalkSteps =
        [(0.93f, 0.05f, 0.05f), (1.05f, 0.05f, 0.05f), (0.98f, 0.05f, 0.05f), (1, 0.05f, 1.5f), (0, 0.1f, 0.1f)];

    /// <summary>Shows the guest's line; without one it is over at once.</summary>
    public static async Task CheckShowTalk(CustomerEntity guest)
    {
        var talk = GameConfig.Current.Get<CustomerConfig>().GetTalkTextId(guest.Id);
        if (string.IsNullOrEmpty(talk) || guest.TalkNodeTrans.Find("Root") is not { } bubble) return;
        bubble.Scale = new(1, 0, 1);
        if (bubble.Find("Text")?.Get<Label>() is { } label) label.Text = StringUtils.GetLocalizedString(talk) ?? "";
        guest.TalkNodeTrans.IsActive = true;
        SEManager.Instance.Play(guest.Greeting);
        foreach (var (height, seconds, wait) in TalkSteps)
        {
            _ = Tween.Value(bubble.Scale.Y, height, seconds, y => bubble.Scale = new(1, y, 1)).WithLevel(bubble);
            await GameTweenManager.Instance.DelayAsync(wait, guest);
        }
        guest.TalkNodeTrans.IsActive = false;
    }

    /// <summary>The sound of a feeling; who is content with waiting says nothing.</summary>
    public static void Say(EmotionType feeling)
    {
        var voice = feeling switch
        {
            EmotionType.Veryhappy => SoundEffect.PvpWinVoice,
            EmotionType.Unhappy or EmotionType.Angry => SoundEffect.PvpFailVoice,
            _ => SoundEffect.None,
        };
        if (voice != SoundEffect.None && Sounding(voice.ToString()) < MostVoices) SEManager.Instance.Play(voice);
    }

    static int Sounding(string name) => SEManager.Instance.AudioPlayerList
        .Count(player => player.CurrentState != AudioPlayer.State.Wait && player.CurrentAudioName == name);
}
