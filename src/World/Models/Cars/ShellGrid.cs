using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// The right half of a rounded box. A wrap runs from the middle of the front around the side to the middle of the rear, in levels from
/// bottom to top. A cap is joined to its upper edge. Columns count along the wrap.
/// </summary>
public sealed class ShellGrid(int across, int round, int along, int levels)
{
    /// <summary>Number of columns from the middle of an end to its corner. The cap has a corner there, too.</summary>
    public int Across { get; } = across;

    /// <summary>Number of columns from the corner to the straight part of the side.</summary>
    public int Round { get; } = round;

    public int Levels { get; } = levels;

    /// <summary>Number of columns along the cap's long edge.</summary>
    public int SideColumns { get; } = round + along + round;

    public int Columns => Across + SideColumns + Across;

    /// <summary>Builds the surface from two functions that return its vertices.</summary>
    /// <param name="wrap">Takes a level and a column.</param>
    /// <param name="cap">Takes a column, counted from the middle, and a row, counted from the front.</param>
    public Skin Build(
        Func<int, int, (Vector3 Position, Vector2 Chart)> wrap,
        Func<int, int, (Vector3 Position, Vector2 Chart)> cap,
        Func<int, Zone> zoneOfColumn,
        Zone capZone
    )
    {
        var skin = new Skin();
        var wraps = new int[Levels, Columns + 1];
        for (var level = 0; level < Levels; level++)
        for (var column = 0; column <= Columns; column++)
        {
            var (position, chart) = wrap(level, column);
            if (column == 0 || column == Columns)
                position.X = 0f;
            wraps[level, column] = skin.Add(position, chart, isFixed: level == 0);
        }
        for (var level = 0; level + 1 < Levels; level++)
        for (var column = 0; column < Columns; column++)
            skin.Quad(
                wraps[level, column + 1],
                wraps[level + 1, column + 1],
                wraps[level + 1, column],
                wraps[level, column],
                new(0, 0, 0, 0, 0, (byte)zoneOfColumn(column))
            );

        var caps = new int[Across + 1, SideColumns + 1];
        for (var i = 0; i <= Across; i++)
        for (var row = 0; row <= SideColumns; row++)
        {
            if (row == 0)
                caps[i, row] = wraps[Levels - 1, i];
            else if (row == SideColumns)
                caps[i, row] = wraps[Levels - 1, Columns - i];
            else if (i == Across)
                caps[i, row] = wraps[Levels - 1, Across + row];
            else
            {
                var (position, chart) = cap(i, row);
                if (i == 0)
                    position.X = 0f;
                caps[i, row] = skin.Add(position, chart);
            }
        }
        for (var i = 0; i < Across; i++)
        for (var row = 0; row < SideColumns; row++)
            skin.Quad(caps[i, row + 1], caps[i, row], caps[i + 1, row], caps[i + 1, row + 1], new(0, 0, 0, 0, 0, (byte)capZone));
        return skin;
    }
}
