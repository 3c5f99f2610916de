using System.Numerics;

namespace ZarnEngine;

/// <summary>Arranges children in cells of equal size, row by row from the top left.</summary>
public sealed class GridLayout : LayoutGroup
{
    public Vector2 CellSize
    {
        get;
        set => Change(ref field, value);
    } = new(100f, 100f);

    public Vector2 Spacing
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Number of columns. 0 uses as many as fit the width.</summary>
    public int Columns
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Whether the width of the cells is adjusted so that they fill the row.</summary>
    public bool FillsWidth
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>
    /// Whether the last child is two cells wide if only one cell would stay empty next to it. This doesn't apply to the first row.
    /// </summary>
    public bool ClosesGap
    {
        get;
        set => Change(ref field, value);
    }

    int ColumnCount
    {
        get
        {
            if (Columns > 0)
                return Columns;
            var room = SizeOf(0) - PaddingOf(0) + Spacing.X;
            return Math.Max((int)(room / MathF.Max(CellSize.X + Spacing.X, 1f) + 0.001f), 1);
        }
    }

    internal override float PreferredSize(int axis)
    {
        var count = Children().Count;
        int columns;
        if (Columns > 0)
            columns = Columns;
        else
            columns = axis == 0 ? Math.Max(count, 1) : ColumnCount;
        var cells = axis == 0 ? columns : (count + columns - 1) / columns;
        var (cell, gap) = axis == 0 ? (CellSize.X, Spacing.X) : (CellSize.Y, Spacing.Y);
        return cells * cell + Math.Max(cells - 1, 0) * gap + PaddingOf(axis);
    }

    internal override void Arrange(int axis)
    {
        var columns = ColumnCount;
        var children = Children();
        int cells;
        if (axis == 0)
            cells = Math.Min(columns, Columns > 0 || FillsWidth ? columns : Math.Max(children.Count, 1));
        else
            cells = (children.Count + columns - 1) / columns;
        var (cell, gap) = axis == 0 ? (CellSize.X, Spacing.X) : (CellSize.Y, Spacing.Y);
        var room = SizeOf(axis) - PaddingOf(axis);
        if (axis == 0 && FillsWidth)
            cell = (room - gap * (columns - 1)) / columns;
        var left = room - cells * cell - Math.Max(cells - 1, 0) * gap;
        var start = (axis == 0 ? Padding.X : Padding.W) + MathF.Max(left, 0f) * AlignmentOf(axis);
        for (var i = 0; i < children.Count; i++)
        {
            var isWide = ClosesGap && axis == 0 && i == children.Count - 1 && i >= columns && i % columns == columns - 2;
            Place(children[i], axis, start + (axis == 0 ? i % columns : i / columns) * (cell + gap), isWide ? 2f * cell + gap : cell);
        }
    }
}
