namespace Torvik.Quenbar.Engine.Ui;

/// <summary>The heights of a virtual list's rows, known or guessed, and where each row begins by them.</summary>
sealed class RowHeights
{
    float[] _heights = [];
    float[] _tops = [0];
    float _gap;
    int _summed;   // the tops up to this row are right

    public int Count => _heights.Length;

    public float Total => Count == 0 ? 0 : Top(Count) - _gap;

    public float this[int row]
    {
        get => _heights[row];
        set
        {
            _heights[row] = value;
            _summed = Math.Min(_summed, row);
        }
    }

    /// <param name="height">Of each row; it may still read the heights as they were.</param>
    public void Reset(int count, float gap, Func<int, float> height)
    {
        var heights = new float[count];
        for (var row = 0; row < count; row++) heights[row] = height(row);
        _heights = heights;
        _tops = new float[count + 1];
        _gap = gap;
        _summed = 0;
    }

    public float Top(int row)
    {
        for (; _summed < row; _summed++) _tops[_summed + 1] = _tops[_summed] + _heights[_summed] + _gap;
        return _tops[row];
    }

    /// <summary>The row at a distance from the first one's top; beyond the ends, the first or the last.</summary>
    public int RowAt(float y)
    {
        Top(Count);
        var found = Array.BinarySearch(_tops, y);
        return Math.Clamp(found >= 0 ? found : ~found - 1, 0, Math.Max(0, Count - 1));
    }
}
