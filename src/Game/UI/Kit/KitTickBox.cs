namespace Torvik.Quenbar.UI;

/// <summary>A box with words beside it; its tick pops in.</summary>
public sealed class KitTickBox : Button
{
    protected override bool HasPressedLook => true;

    protected override void OnSelectedChanged()
    {
        Child("tick")!.Visible = Selected;
        if (Selected && IsOnStage) Transition("Tick")!.Play();
    }
}
