/*
 * Keeps what is wanted apart from the window that exists, so that Open and Close may come in any
 * order while OpenWindow is still waiting.
 */
using Torvik.Quenbar.Team.UI;

namespace Torvik.Quenbar.Team;

/// <summary>The one loading window that team operations share. A close that comes while it still opens is not lost.</summary>
sealed class TeamLoadingCover
{
    TeamLoadingWindowData? _wanted;
    TeamLoadingWindow? _window;
    bool _isOpening;

    public void Open(float delay, string tips)
    {
        _wanted = new() { Delay = delay, Tips = tips };
        // During opening just _wanted changes; OpenWindow applies the latest tips at its end, and
        // no second window is started.
        if (_window is { IsClose: false, IsDisposed: false }) _window.SetTips(tips);
        else if (!_isOpening) Work.Start(() => OpenWindow(_wanted), nameof(TeamLoadingWindow));
    }

    public void Close()
    {
        _wanted = null;
        if (_window is { IsClose: false, IsDisposed: false }) _window.Close();
        _window = null;
    }

    async Task OpenWindow(TeamLoadingWindowData data)
    {
        _isOpening = true;
        try { _window = await UISystem.Current.Open<TeamLoadingWindow, TeamLoadingWindowData>(data); }
        finally { _isOpening = false; }
        // A Close during the await found no window to shut, so it is carried out now.
        if (_wanted == null) Close();
        else _window.SetTips(_wanted.Tips);
    }
}
