using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// The layout of the city: blocks in rows and columns, gently bent around the bay. One of the columns is a river, and the sea lies to the
/// south.
/// </summary>
public static class CityMap
{
    /// <summary>Northernmost row first. O: old town, C: center, D: docks, H: hill, W: works, B: beach, E: estate, ~: river.</summary>
    static readonly string[] Layout =
    [
        "WWWWWW~HHHHHHHHHHHH",
        "WWWWWW~HHHHHHHHHHHH",
        "WWWWWW~HHHHHHHHHHHH",
        "WWWWWW~CHHHHHHHHHHH",
        "WWWWWW~CCCHHHHHHHHH",
        "EEEEEE~CCCCCHHHHHHH",
        "EEEEEE~CCCCCCHHHHHH",
        "EEEEEE~CCCCCCHHHHHH",
        "EEEEEE~CCCCCCHHHHHH",
        "EEEEEE~CCCCCCHHHHHH",
        "DDDDDD~OOOOOBBBHHHH",
        "DDDDDD~OOOOOBBBBBBB",
        "DDDDDD~OOOOOBBBBBBB",
        "DDDDDD~OOOOOBBBBBBB",
    ];

    /// <summary>Number of blocks from west to east. There is one more line of streets than blocks.</summary>
    public static int Columns => Layout[0].Length;

    /// <summary>Number of blocks from south to north. There is one more line of streets than blocks.</summary>
    public static int Rows => Layout.Length;

    /// <summary>Distance between the centers of two neighboring streets from west to east, in meters.</summary>
    public const float BlockWidth = 136f;

    /// <summary>Distance between the centers of two neighboring streets from south to north, in meters.</summary>
    public const float BlockDepth = 132f;

    /// <summary>Distance between the centers of the streets on both quays, in meters.</summary>
    public const float RiverWidth = 86f;

    public const int RiverColumn = 6;
    const float West = -1266f;
    const float South = -880f;

    /// <summary>Returns the district of a block, or null for the river and outside the city.</summary>
    public static District? At(int column, int row) =>
        column < 0 || row < 0 || column >= Columns || row >= Rows
            ? null
            : Layout[Rows - 1 - row][column] switch
            {
                'O' => District.OldTown,
                'C' => District.Center,
                'D' => District.Docks,
                'H' => District.Hill,
                'W' => District.Works,
                'B' => District.Beach,
                'E' => District.Estate,
                _ => null,
            };

    public static District? At(Vector2 position)
    {
        var (column, row) = BlockAt(position);
        return At(column, row);
    }

    /// <summary>
    /// Returns the position of a point in the street grid. Whole numbers are street crossings, and fractions lie between them.
    /// </summary>
    public static Vector2 Corner(float column, float row)
    {
        var beyondRiver = Math.Clamp(column - RiverColumn, 0f, 1f);
        var x = West + (column - beyondRiver) * BlockWidth + beyondRiver * RiverWidth;
        var z = South + row * BlockDepth;
        x += Bend(z);
        return new(x, z + CoastBend(x));
    }

    public static (int Column, int Row) BlockAt(Vector2 position)
    {
        var (column, row) = CornerAt(position);
        return ((int)MathF.Floor(column), (int)MathF.Floor(row));
    }

    /// <summary>The inverse of <see cref="Corner"/>, except that every place on the river counts as the middle of its column.</summary>
    public static (float Column, float Row) CornerAt(Vector2 position)
    {
        var z = position.Y - CoastBend(position.X);
        var x = position.X - Bend(z) - West;
        const float toRiver = RiverColumn * BlockWidth;
        var column = x switch
        {
            < toRiver => x / BlockWidth,
            < toRiver + RiverWidth => RiverColumn + 0.5f,
            _ => RiverColumn + 1f + (x - toRiver - RiverWidth) / BlockWidth,
        };
        return (column, (z - South) / BlockDepth);
    }

    /// <summary>
    /// Returns the number of the long street closest to a place. It decides, for example, which kind of trees grows along the whole street.
    /// </summary>
    public static int LineAt(Vector2 position)
    {
        var (column, row) = CornerAt(position);
        var (across, along) = (MathF.Round(row), MathF.Round(column));
        return MathF.Abs(row - across) < MathF.Abs(column - along) ? 2 * (int)across : 2 * (int)along + 1;
    }

    static float Bend(float z) => 38f * MathF.Sin(z / 330f + 0.5f);

    static float CoastBend(float x) => 34f * MathF.Sin(x / 410f + 0.9f);

    /// <summary>Distance south of the shore, in meters; negative on land.</summary>
    public static float OffShore(Vector2 position) => South + CoastBend(position.X) - position.Y;

    /// <summary>Distance from the center line of the nearer quay's street toward the water, in meters; negative on land.</summary>
    public static float InRiver(Vector2 position) =>
        RiverWidth / 2f - MathF.Abs(position.X - (RiverMiddle + Bend(position.Y - CoastBend(position.X))));

    const float RiverMiddle = West + RiverColumn * BlockWidth + RiverWidth / 2f;

    /// <summary>Returns the x coordinate of the river's center line at this z.</summary>
    public static float RiverAt(float z) => RiverMiddle + Bend(z - CoastBend(RiverMiddle));
}
