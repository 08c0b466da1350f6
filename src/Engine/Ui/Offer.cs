namespace Torvik.Quenbar.Engine.Ui;

/// <summary>
/// What a button asks of the player. While it is new, or says something new, the button takes no tap until half a second has
/// passed without one: whoever taps on has not read it.
/// </summary>
sealed class Offer(Button button)
{
    const double ReadingTime = 0.5;

    /// <summary>What it said in the last frame; null while it was not to be seen.</summary>
    int? _words;

    double? _readingSince;
    bool _isRead, _wasTapped;

    public bool IsRead => _isRead || Clock.Real.Now - _readingSince >= ReadingTime;

    /// <summary>It was tapped too soon and still does not listen: who taps on would only make it wait longer.</summary>
    public bool IsWaiting => _wasTapped && !IsRead;

    public bool IsOver => button.IsDisposed || button.Offer != this;

    public void TakeAsRead() => _isRead = true;

    /// <summary>It has to be read anew.</summary>
    public void Forget() => (_words, _readingSince, _isRead) = (null, null, false);

    /// <summary>
    /// The player begins to tap, wherever that is: it has been read by now, or not. What lies under a window is new after that.
    /// </summary>
    public void Judge(UIRoot root, Button? tapped) => _isRead = IsRead && (button == tapped || !root.IsCovered(button));

    /// <summary>He has tapped, perhaps on this very button.</summary>
    public void Disturb(Button? tapped)
    {
        if (_isRead) return;
        if (_readingSince != null) _readingSince = Clock.Real.Now;
        _wasTapped |= button == tapped;
    }

    /// <summary>Each frame. The one in which a window opens may be long, so reading begins with the next.</summary>
    public void Watch()
    {
        int? words = button.IsShownInTree ? WordsOf(button) : null;
        if (words != _words) (_readingSince, _isRead) = (null, false);
        else if (words != null) _readingSince ??= Clock.Real.Now;
        _wasTapped &= words != null && !IsRead;
        _words = words;
    }

    static int WordsOf(UIComponent parent)
    {
        var words = 0;
        for (var i = 0; i < parent.Count; i++)
        {
            if (!parent[i].Visible) continue;
            var said = parent[i] switch
            {
                Text { Ticks: false } text => WordsOf(text.Value),
                UIComponent component => WordsOf(component),
                _ => 0,
            };
            words = HashCode.Combine(words, i, said);
        }
        return words;
    }

    /// <summary>Without its marks: a price that the purse can no longer pay turns red, but it is still the same.</summary>
    static int WordsOf(string text)
    {
        var (words, isMark) = (0, false);
        foreach (var sign in text)
        {
            isMark |= sign == '[';
            if (!isMark) words = words * 31 + sign;
            isMark &= sign != ']';
        }
        return words;
    }
}
