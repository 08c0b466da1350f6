using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Services;

public sealed record Notification(string Title, string Body, DateTimeOffset DeliveryTime);

/// <summary>
/// Delivers notifications while the game runs behind another window. Coming back to the game cancels those that still wait.
/// The player's yes belongs to this computer, so it is kept beside the save and not in it.
/// </summary>
public sealed class NotificationsManager
{
    const string AllowedKey = "Allowed";

    /// <summary>Seconds. What is due already is no news to somebody who has just left.</summary>
    const int LeastWait = 2;

    readonly CacheSaveFile _permission = new("Notifications");
    readonly EventGroup _eventGroup = new();
    readonly List<Notification> _waiting = [];
    bool _isWatching;

    /// <summary>Whoever has the window shows it.</summary>
    public event Action<Notification>? Due;

    public bool IsAllowed => _permission.Load(AllowedKey, false);

    public void Allow() => _permission.Save(AllowedKey, true);

    /// <param name="willEnterBackground">Schedules what is to come.</param>
    public void Initialize(Action willEnterBackground) => _eventGroup.Listen<ApplicationEventDefine.ApplicationFocus>(message =>
    {
        _waiting.Clear();
        if (!message.Focus && IsAllowed) willEnterBackground();
    });

    public void Schedule(Notification notification)
    {
        if (notification.DeliveryTime < Clock.UtcNow.AddSeconds(LeastWait)) return;
        _waiting.Add(notification);
        if (!_isWatching) Work.Start(Watch, nameof(NotificationsManager));
    }

    /// <summary>By the computer's clock, which goes on while the computer sleeps.</summary>
    async Task Watch()
    {
        _isWatching = true;
        while (_waiting.Count > 0)
        {
            await Clock.Real.Delay(1);
            foreach (var due in _waiting.FindAll(notification => notification.DeliveryTime <= Clock.UtcNow))
            {
                _waiting.Remove(due);
                Due?.Invoke(due);
            }
        }
        _isWatching = false;
    }
}
