namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>
/// Where something was drawn last, so that what stands still gets sharp edges on whole pixels, and what moves does not
/// jump from pixel to pixel. Every drawn thing keeps one.
/// </summary>
public struct DrawSite
{
    Matrix3x2 _matrix;
    long _frame;
    int _still;
    int _steady;
    Vector2 _size;
    long _sized;   // the frame in which its box last changed

    /// <summary>Frames since it last moved.</summary>
    public readonly int Still => _still;

    /// <summary>Frames since it last changed its size or turned.</summary>
    public readonly int Steady => _steady;

    /// <summary>Whether its box grows or shrinks from frame to frame, as that of a filling bar.</summary>
    internal bool IsGrowing(Vector2 size, long frame)
    {
        if (size != _size) (_size, _sized) = (size, _size == default ? 0 : frame);
        return _sized != 0 && frame - _sized < 3;
    }

    internal void Note(in Matrix3x2 matrix, long frame, float usualScale)
    {
        if (frame == _frame) return;   // the same frame, recorded again
        var seen = _frame != 0 && frame - _frame <= 2;
        _frame = frame;
        if (!seen)
        {
            // New on screen: at its usual size it most likely rests, else it is popping open.
            var usual = Math.Abs(matrix.M11 - usualScale) < 0.001f && Math.Abs(matrix.M22 - usualScale) < 0.001f;
            _still = _steady = usual ? 2 : 0;
        }
        else
        {
            var steady = Near(matrix.M11, _matrix.M11) && Near(matrix.M12, _matrix.M12)
                && Near(matrix.M21, _matrix.M21) && Near(matrix.M22, _matrix.M22);
            _steady = steady ? Math.Min(_steady + 1, 100) : 0;
            var still = steady && Math.Abs(matrix.M31 - _matrix.M31) < 0.01f && Math.Abs(matrix.M32 - _matrix.M32) < 0.01f;
            _still = still ? Math.Min(_still + 1, 100) : 0;
        }
        _matrix = matrix;
    }

    static bool Near(float a, float b) => Math.Abs(a - b) < 0.0005f;
}
