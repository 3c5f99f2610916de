using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// What lies where: blocks in rows and columns, bent softly around the bay. A river parts the columns, the sea begins
/// south of the first row.
/// </summary>
public static class CityMap
{
    /// <summary>North first. O old town, C centre, D docks, H hill, W works, B beach, E estate, ~ river.</summary>
    static readonly string[] Blocks =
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

    /// <summary>How many blocks there are across and along; lines between them are one more.</summary>
    public static int Columns => Blocks[0].Length;
    public static int Rows => Blocks.Length;

    /// <summary>From the middle of one street to the next, metres.</summary>
    public const float BlockWidth = 136f,
        BlockDepth = 132f;

    /// <summary>Between the middles of its two quays.</summary>
    public const float RiverWidth = 86f;
    public const int RiverColumn = 6;
    const float West = -1266f,
        South = -880f;

    /// <summary>The block's district; none for the river and beyond the city.</summary>
    public static District? At(int column, int row) =>
        column < 0 || row < 0 || column >= Columns || row >= Rows
            ? null
            : Blocks[Rows - 1 - row][column] switch
            {
                'O' => District.OldTown,
                'C' => District.Centre,
                'D' => District.Docks,
                'H' => District.Hill,
                'W' => District.Works,
                'B' => District.Beach,
                'E' => District.Estate,
                _ => null,
            };

    public static District? At(Vector2 place)
    {
        var (column, row) = BlockAt(place);
        return At(column, row);
    }

    /// <summary>Where two lines cross; whole numbers are corners of blocks.</summary>
    public static Vector2 Corner(float column, float row)
    {
        var beyondRiver = Math.Clamp(column - RiverColumn, 0f, 1f);
        var x = West + (column - beyondRiver) * BlockWidth + beyondRiver * RiverWidth;
        var z = South + row * BlockDepth;
        x += Bend(z);
        return new(x, z + Bow(x));
    }

    public static (int Column, int Row) BlockAt(Vector2 place)
    {
        var (column, row) = CornerAt(place);
        return ((int)MathF.Floor(column), (int)MathF.Floor(row));
    }

    /// <summary>The other way round; all of the river is half a column.</summary>
    public static (float Column, float Row) CornerAt(Vector2 place)
    {
        var z = place.Y - Bow(place.X);
        var x = place.X - Bend(z) - West;
        const float toRiver = RiverColumn * BlockWidth;
        var column =
            x < toRiver ? x / BlockWidth
            : x < toRiver + RiverWidth ? RiverColumn + 0.5f
            : RiverColumn + 1f + (x - toRiver - RiverWidth) / BlockWidth;
        return (column, (z - South) / BlockDepth);
    }

    /// <summary>The number of the long street at which a place lies: what stands along it has something in common.</summary>
    public static int LineAt(Vector2 place)
    {
        var (column, row) = CornerAt(place);
        var (across, along) = (MathF.Round(row), MathF.Round(column));
        return MathF.Abs(row - across) < MathF.Abs(column - along) ? 2 * (int)across : 2 * (int)along + 1;
    }

    static float Bend(float z) => 38f * MathF.Sin(z / 330f + 0.5f);

    static float Bow(float x) => 34f * MathF.Sin(x / 410f + 0.9f);

    /// <summary>Metres south of the shore; negative on land.</summary>
    public static float OffShore(Vector2 place) => South + Bow(place.X) - place.Y;

    /// <summary>Metres from the middle of the nearer quay towards the water; negative on land.</summary>
    public static float InRiver(Vector2 place) => RiverWidth / 2f - MathF.Abs(place.X - (RiverMiddle + Bend(place.Y - Bow(place.X))));

    const float RiverMiddle = West + RiverColumn * BlockWidth + RiverWidth / 2f;

    /// <summary>The river's middle at so many metres north.</summary>
    public static float RiverAt(float z) => RiverMiddle + Bend(z - Bow(RiverMiddle));
}
