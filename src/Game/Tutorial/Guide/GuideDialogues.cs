/*
 * Holds the guide window's two dialogue items and passes each step with a dialogue to one of them.
 * SetDialogueItem chooses and fills the item, ShowEnterAnimation brings it in, and Leave plays it
 * out and hides both. ShowEnterAnimation needs an earlier SetDialogueItem with a dialogue, else
 * there is no item to call.
 */
namespace Torvik.Quenbar.Tutorial;

/// <summary>Chooses, places and fills one of the guide window's two kinds of dialogue.</summary>
sealed class GuideDialogues(GuideDialogueItem roundFrame, GuideDialogueItemWithBigRole bigRole)
{
    GuideDialogueItem? _curGuideDialogueItem;

    /// <summary>The one that is seen, if any.</summary>
    public GuideDialogueItem? Shown => _curGuideDialogueItem is { Visible: true } item ? item : null;

    public void Hide() => roundFrame.Visible = bigRole.Visible = false;

    public Task SetDialogueItem(GuideDialogue dialogue)
    {
        if (!dialogue.HaveDialogue) return Task.CompletedTask;
        _curGuideDialogueItem = dialogue.DialogueType == DialogueType.BigRole ? bigRole : Place(dialogue.BubblePos);
        var text = Game.Current.Localise(dialogue.TextId);
        return _curGuideDialogueItem.Initialize(dialogue.RolePosType, dialogue.RoleName, text, dialogue.AnimationName, dialogue.Mask);
    }

    public Task ShowEnterAnimation() => _curGuideDialogueItem!.ShowEnterAnimation();

    public async Task Leave()
    {
        // Hiding waits for the animation, which would otherwise go unseen.
        if (Shown is { } item) await item.ShowLeaveAnimation();
        Hide();
    }

    GuideDialogueItem Place(BubblePosType place)
    {
        // With a parent 1920 high and a frame of 400, free.Y is 1520: Top gives 300, LowerMiddle
        // 920, Bottom 1320, and a place not listed 760, the middle.
        var free = roundFrame.Parent!.Size - roundFrame.Size;
        (roundFrame.Y, roundFrame.Pin) = place switch
        {
            BubblePosType.Top => (300, Pin.Top),
            BubblePosType.UpperMiddle => (600, Pin.Top),
            BubblePosType.LowerMiddle => (free.Y - 600, Pin.Bottom),
            BubblePosType.Bottom => (free.Y - 200, Pin.Bottom),
            _ => (free.Y / 2, Pin.Middle),
        };
        roundFrame.X = free.X / 2;
        return roundFrame;
    }
}
