namespace Torvik.Quenbar.Main;

/// <summary>Owns the queue of the windows that open by themselves on the street. No window does so yet.</summary>
public sealed class ModalWindowTrigger
{
    public int PopupWindowsCount => 0;

    public void InitializeWindowQueue() { }

    public void Trigger() { }

    public void UnregisterMessages() { }
}
