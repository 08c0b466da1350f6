/*
 * Puts a yes-or-no question about reminders to the player and hands the answer to the callback
 * that came with the data. Initialize picks the words by the source and wires the buttons, and
 * OnShown reveals the dialogue with its animation. Both buttons and CloseWindow end in Answer, so
 * a window dismissed through CloseWindow counts as a no.
 */
namespace Torvik.Quenbar.Services;

public enum RequestPermissionSource { LuckyBox = 0, LuckySpin = 1 }

/// <param name="CloseCallBack">Gets true for a yes.</param>
public sealed record NotificationPermissionTipsWindowData(RequestPermissionSource Source, Action<bool>? CloseCallBack);

/// <summary>The host asks whether he may remind the player.</summary>
public sealed class NotificationPermissionTipsWindow : UIWindowView, IClosableWindow
{
    const string Host = "Assets/Game/Guide/Prefabs/Role/Compere.prefab";

    [Child] readonly UIComponent _compDialogue = null!;
    [Child("CompDialogue/Show")] readonly Transition _showAnim = null!;
    [Child("CompDialogue/BtnNo")] readonly Button _btnNo = null!;
    [Child("CompDialogue/BtnYes")] readonly Button _btnYes = null!;
    [Child("CompDialogue/TextDialogue")] readonly Text _textDialogue = null!;
    [Child("CompDialogue/Status")] readonly Controller _status = null!;
    [Child("CompDialogue/GraphRole")] readonly Graph _graphRole = null!;

    NotificationPermissionTipsWindowData _data = null!;

    public override Task Initialize<T>(T data)
    {
        _data = DataAs<NotificationPermissionTipsWindowData>(data) ?? throw new ArgumentNullException(nameof(data));
        var isBox = _data.Source == RequestPermissionSource.LuckyBox;
        _textDialogue.Value = StringUtils.GetLocalizedString(isBox ? "REQUEST_MESSAGE_LUCKY_BOX" : "REQUEST_MESSAGE_LUCKY_SPIN")!;
        // The page is found by the enum member's name, "LuckyBox" or "LuckySpin", so a renamed
        // member needs a renamed page in the controller.
        _status.Page = _data.Source.ToString();
        _btnNo.Click.Add(CloseWindow);
        _btnYes.Click.Add(() => Answer(true));
        return UiToolkitUtils.CreateObjectToGraph(Host, _graphRole);
    }

    public override void OnShown()
    {
        base.OnShown();
        _compDialogue.Visible = true;
        _showAnim.Play();
    }

    public void CloseWindow() => Answer(false);

    void Answer(bool isAgreed)
    {
        // A tap that arrives after the window has closed must not give a second answer. Close
        // comes before the callback, so whatever the callback starts does not find this window
        // still waiting for a reply.
        if (IsClose) return;
        Close();
        _data.CloseCallBack?.Invoke(isAgreed);
    }
}
