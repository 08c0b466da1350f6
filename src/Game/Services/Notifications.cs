namespace Torvik.Quenbar.Services;

/// <summary>Reminders outside the game. None is sent yet.</summary>
public sealed class Notifications
{
    bool _isPermissionQuestionDue;

    public static bool IsNeedOpenNotificationPermissionTipsWindow
    {
        get => Game.Current.Get<Notifications>()._isPermissionQuestionDue;
        set => Game.Current.Get<Notifications>()._isPermissionQuestionDue = value;
    }
}
