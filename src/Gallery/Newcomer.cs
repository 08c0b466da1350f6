using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Gallery;

/// <summary>A player who knows nothing: follows the hand and the bubbles, cooks slowly, and presses the one obvious button.</summary>
public sealed class Newcomer(Showcase show)
{
    const float SecondsPerTap = 1.3f;

    /// <summary>Seconds that a bubble or a button is looked at, so that a price is heard.</summary>
    const double Look = 0.55;

    static readonly (string Window, string Button)[] Obvious =
    [
        (nameof(NoviceLevelWindow), "BtnPlay"), ("QuickChoseCharacterWindow", "BtnChoose"), ("QuickModifyNameWindow", "BtnOK"),
        ("PreparationWindow", "BtnPlay"), ("GameWinWithDoublePlayerWindow", "BtnNext"), ("GameWinWithSinglePlayerWindow", "BtnNext"),
        ("GameFailWithDoublePlayerWindow", "BtnBack"), ("GameFailWithSinglePlayerWindow", "BtnBack"),
        ("MainWindow", "BtnPlay"), ("PlayerGrowthWindow", "BtnBack"),
    ];

    readonly ScriptedPlayer _cook = new(SecondsPerTap);

    /// <summary>The steps that were answered by a tap, in order.</summary>
    public List<int> Steps { get; } = [];

    /// <summary>Steps that wanted a tap on a target which was not in reach.</summary>
    public List<int> Lost { get; } = [];

    /// <summary>Takes a picture before each tap outside the kitchen's work.</summary>
    public bool TakesPictures { get; init; }

    /// <summary>Does nothing in a kitchen but what a guide asks for.</summary>
    public bool IsIdle { get; set; }

    public Newcomer PlayUntil(Func<bool> isThere, double seconds = 600)
    {
        show.Until(isThere, seconds, Act, $"the newcomer's goal, after the steps {string.Join(' ', Steps)}");
        return this;
    }

    void Act()
    {
        if (!IsIdle) _cook.Tick();
        if (!UITouchController.IsEnabled || UISystem.Find()?.GetTopWindow() is not { } top) return;
        if (top is GuideWindow guide) Answer(guide);
        else if (Array.Find(Obvious, way => way.Window == top.Name).Button is { } name
            && Showcase.FindUi(top, name) is { Touchable: true } button)
        {
            show.Run(Look);
            if (!UITouchController.IsEnabled || UISystem.Current.GetTopWindow() != top) return;
            if (TakesPictures) show.Shot($"{show.Pictures.Count:00}-{top.Name}");
            show.TapAt(button.CentreInRoot);
        }
        else if (top is UnlockWindowBase && Showcase.FindUi(top, "BtnTouchPad") != null) show.TapAt(show.Game.Stage.Size / 2);
        else LevelTrial.DeclineOffer();
    }

    /// <summary>Taps where the hand points, once the guide waits for that.</summary>
    public void Answer(GuideWindow guide)
    {
        if (!guide.IsWaitingForTap || GuideManager.Instance.CurrentEntry is not { } step) return;
        show.Run(Look);
        if (TakesPictures) show.Shot($"{show.Pictures.Count:00}-{step.Id}");
        Steps.Add(step.Id);
        if (step.ActionType != GuideActionType.ClickMask && guide.HandPlace == null) Lost.Add(step.Id);
        show.TapAt(guide.HandPlace ?? show.Game.Stage.Size / 2);
    }
}
