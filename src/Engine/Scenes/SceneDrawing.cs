/*
 * Draws scene objects in two passes: Collect walks the tree and notes each visible renderer with
 * its matrix, opacity and depth, then DrawAll sorts these items and paints them from back to
 * front. A sorting group becomes one item with a list of its own, which DrawAll handles by calling
 * itself. The lists are reused through a shared stack, and a running index keeps the tree order
 * for ties.
 */
namespace Torvik.Quenbar.Engine.Scenes;

/// <summary>Brings everything visible into its order and draws it.</summary>
sealed class SceneDrawing
{
    /// <summary>
    /// Layer decides first, then order, then depth: the larger depth is drawn earlier, so 5 lies
    /// behind 2. List.Sort is not stable, so the index must settle full ties.
    /// </summary>
    static readonly Comparison<Item> BackToFront = (a, b) =>
    {
        var order = a.Renderer.LayerIndex.CompareTo(b.Renderer.LayerIndex);
        if (order == 0) order = a.Renderer.Order.CompareTo(b.Renderer.Order);
        if (order == 0) order = b.Depth.CompareTo(a.Depth);
        return order == 0 ? a.Index.CompareTo(b.Index) : order;
    };

    /// <summary>
    /// Renderers draw in interface units with y downwards: 100 units become 1 world unit, and y is
    /// flipped. The factor must match Camera.WorldUnit.
    /// </summary>
    static readonly Matrix3x2 UnitsToWorld = Matrix3x2.CreateScale(0.01f, -0.01f);

    readonly Stack<List<Item>> _spare = new();
    int _index;

    readonly record struct Item(SceneRenderer Renderer, Matrix3x2 Matrix, float Alpha, float Depth, int Index, List<Item>? Group);

    public void Draw(World world, Painter painter, in Matrix3x2 worldToPixels)
    {
        var items = Take();
        for (var i = 0; i < world.Scenes.Count; i++) Collect(world.Scenes[i].Roots, worldToPixels, items);
        // Collected last, so at full ties the kept scene lies on top.
        Collect(world.KeptScene.Roots, worldToPixels, items);
        DrawAll(items, painter);
    }

    /// <summary>Draws one object with all below it, as an interface object shows it.</summary>
    public void Draw(SceneObject root, Painter painter, in Matrix3x2 worldToPixels)
    {
        var items = Take();
        Collect(root, worldToPixels, 1, 0, items);
        DrawAll(items, painter);
    }

    List<Item> Take()
    {
        _index = 0;
        return _spare.TryPop(out var items) ? items : [];
    }

    void Collect(List<SceneObject> roots, in Matrix3x2 matrix, List<Item> items)
    {
        for (var i = 0; i < roots.Count; i++) if (!roots[i].IsHosted) Collect(roots[i], matrix, 1, 0, items);
    }

    void Collect(SceneObject thing, in Matrix3x2 above, float alpha, float depth, List<Item> items)
    {
        if (!thing.IsAlive || !thing.IsActive) return;
        alpha *= thing.Alpha;
        // Opacity multiplies down the tree, and the cut drops all children too: 0.04 under 0.04
        // gives 0.0016 and is skipped.
        if (alpha <= 0.002f) return;
        depth += thing.Position.Z;
        var matrix = thing.LocalMatrix * above;
        var components = thing.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not SceneRenderer { IsActing: true, IsOffScreen: false } renderer) continue;
            if (renderer is SortingGroup)
            {
                var group = _spare.TryPop(out var list) ? list : [];
                items.Add(new(renderer, UnitsToWorld * matrix, 1, depth, _index++, group));
                // From here on, later components and all children land in the group's list. They
                // sort only among themselves, and outside items cannot come between them.
                items = group;
            }
            else items.Add(new(renderer, UnitsToWorld * matrix, alpha, depth, _index++, null));
        }
        var children = thing.Children;
        for (var i = 0; i < children.Count; i++) Collect(children[i], matrix, alpha, depth, items);
    }

    void DrawAll(List<Item> items, Painter painter)
    {
        items.Sort(BackToFront);
        var (alpha, grey) = (painter.Alpha, painter.Grey);
        for (var i = 0; i < items.Count; i++)
        {
            var item = items[i];
            painter.Matrix = item.Matrix;
            if (item.Group != null)
            {
                var mask = item.Renderer as MaskArea;
                if (mask != null) painter.BeginClip(mask.Area, mask.Radius * Camera.WorldUnit);
                DrawAll(item.Group, painter);
                if (mask != null) painter.EndClip();
                continue;
            }
            painter.Alpha = alpha * item.Alpha;
            painter.Grey = grey || item.Renderer.Grey;
            item.Renderer.Draw(painter);
        }
        (painter.Alpha, painter.Grey) = (alpha, grey);
        // Emptied before it goes back, since whoever pops a list expects it to have no items.
        items.Clear();
        _spare.Push(items);
    }
}
