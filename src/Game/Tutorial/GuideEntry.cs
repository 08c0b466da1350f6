namespace Torvik.Quenbar.Tutorial;

// The numbers stand in the guide table: they never change.

/// <summary>What a guide waits for.</summary>
public enum TriggerGuideType
{
    FirstInPanel,
    EnterGameScene,

    /// <summary>Nothing: the step follows another one.</summary>
    FinishLastGuide,
    CustomCondition,
    ShowEntry,
    End,
}

/// <summary>What ends a step.</summary>
public enum GuideActionType { ClickMask, ClickButton, DoubleClickButton, DelayAutoClose, ClickUIButton }

public enum GuideActionAutoCloseType { Default, DeviceCookingTime, HalfOfTheDeviceCookingTime }

public enum MaskColor { Transparent, Black }

public enum MaskType { Circle, Rect }

public enum HandType { None, Click, DoubleClick, UnderClick, UnderDoubleClick, Press }

/// <summary>Whether a highlighted target belongs to the interface or to the scene.</summary>
public enum GUIType { UI, Other }

public enum DialogueType { BigRole, RoundFrame }

public enum RolePosType { Left, Right }

public enum BubblePosType { Top, UpperMiddle, Middle, LowerMiddle, Bottom }

/// <summary>One step of the tutorial. The steps of a guide follow one another by their next ids.</summary>
public sealed class GuideEntry : DataEntry
{
    /// <summary>-1 switches the step off.</summary>
    public int Flag;

    /// <summary>The step that follows; 0 ends the guide.</summary>
    public int NextId;

    /// <summary>Whoever gets past this step never sees the guide again.</summary>
    public bool NeedSave;

    public bool CanSkip;

    /// <summary>Seconds before the step is shown.</summary>
    public float WaitTime;

    /// <summary>The window closes without the dialogue's farewell.</summary>
    public bool CloseImmediately;

    public MaskColor MaskColor;

    public TriggerGuideType TriggerType;

    public List<string> TriggerParam = [];

    public List<string> ExtendParam = [];

    public GuideActionType ActionType;

    public GuideActionAutoCloseType WaitTimeTypeForAutoClose;

    /// <summary>Seconds, or the device whose cooking time is meant.</summary>
    public string WaitTimeParametersForAutoClose = "";

    public bool NeedPauseGame;

    public GuideDialogue Dialogue = new();

    public List<GuideHighLight> HighLights = [];

    public string EventName = "";
}

public sealed class GuideDialogue
{
    public bool HaveDialogue;

    public DialogueType DialogueType;

    public RolePosType RolePosType;

    /// <summary>Empty: nobody is seen speaking.</summary>
    public string RoleName = "";

    /// <summary>Empty: the speaker stands idle.</summary>
    public string AnimationName = "";

    public BubblePosType BubblePos;

    public bool Mask;

    public string TextId = "";
}

public sealed class GuideHighLight
{
    public GUIType GUIType;

    public MaskType MaskType;

    /// <summary>
    /// Names separated by "/", for the interface beginning with the window; empty: whoever triggered the guide names the target.
    /// </summary>
    public string TargetPath = "";

    /// <summary>The step's click must hit this target.</summary>
    public bool TriggerClick;

    public HandType HandType;

    /// <summary>From the target's middle, x and y.</summary>
    public List<float> HandFixPos = [];

    /// <summary>Width and height.</summary>
    public List<float> HighLightSize = [];

    public List<float> HighLightFixPos = [];

    /// <summary>A list scrolls until the target is seen.</summary>
    public bool NeedAutoScroll;
}

/// <summary>All steps. Where two guides wait for the same thing, the earlier one begins.</summary>
public sealed class GuideConfig : DataCollection<GuideEntry>;
