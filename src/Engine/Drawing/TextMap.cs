namespace Torvik.Quenbar.Engine.Drawing;

/// <summary>Where each character of a written text lies, for a caret and a selection. Indices count the units of its string.</summary>
sealed class TextMap(IReadOnlyList<TextCell> cells, IReadOnlyList<int> lineStarts, float emptyLineLeft, float lineHeight)
{
    public float LineHeight => lineHeight;

    /// <summary>The upper end of a caret that stands before an index.</summary>
    public Vector2 CaretAt(int index)
    {
        var line = lineStarts.Count - 1;
        while (line > 0 && lineStarts[line] > index) line--;
        TextCell? before = null, after = null;
        foreach (var cell in cells)
        {
            if (cell.Line != line) continue;
            if (cell.End <= index && cell.End > (before?.End ?? -1)) before = cell;
            if (cell.Start == index) after = cell;
        }
        var x = before is { } passed ? EndOf(passed) : after is { } next ? StartOf(next) : emptyLineLeft;
        return new(x, line * lineHeight);
    }

    /// <summary>The place between two characters that is nearest to a point.</summary>
    public int IndexAt(Vector2 point)
    {
        var line = Math.Clamp((int)MathF.Floor(point.Y / lineHeight), 0, lineStarts.Count - 1);
        var nextLine = line + 1 < lineStarts.Count ? lineStarts[line + 1] : -1;
        var edges = cells.Where(cell => cell.Line == line)
            .SelectMany(cell => new[] { (Index: cell.Start, X: StartOf(cell)), (Index: cell.End, X: EndOf(cell)) })
            .Where(edge => edge.Index != nextLine)
            .DefaultIfEmpty((Index: lineStarts[line], X: 0));
        return edges.MinBy(edge => Math.Abs(edge.X - point.X)).Index;
    }

    /// <summary>What the characters between two indices cover; neighbours are one box.</summary>
    public IEnumerable<Box> Cover(int start, int end)
    {
        Box? open = null;
        foreach (var cell in cells.Where(cell => cell.Start >= start && cell.End <= end))
        {
            var box = new Box(cell.Left, cell.Line * lineHeight, cell.Right, (cell.Line + 1) * lineHeight);
            if (open is { } last && last.Top == box.Top && Math.Abs(last.Right - box.Left) < 0.5f) box = box with { Left = last.Left };
            else if (open is { } ended) yield return ended;
            open = box;
        }
        if (open is { } rest) yield return rest;
    }

    public bool RunsLeftAt(int index) => cells.Any(cell => cell.RunsLeft && cell.Start <= index && index <= cell.End);

    static float StartOf(TextCell cell) => cell.RunsLeft ? cell.Right : cell.Left;

    static float EndOf(TextCell cell) => cell.RunsLeft ? cell.Left : cell.Right;
}
