using System.Collections;
using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Knows which places on the streets are hidden from each other by houses, so people and cars can appear and disappear unseen.
/// </summary>
public sealed class SightLines
{
    const float CellSize = 2f; // In meters.
    const float MinHouseHeight = 3f;

    /// <summary>
    /// Number of consecutive cells with houses that block the view. A single cell may just be a corner that the player can look past.
    /// </summary>
    const int BlockingCells = 2;

    static readonly Lazy<SightLines> city = new(static () =>
        new(CityPlan.Get().Cells.SelectMany(static cell => cell.Things).Where(static thing => thing.IsHouse))
    );

    readonly Vector2 corner;
    readonly int columns;
    readonly int rows;
    readonly BitArray isBuilt;

    /// <summary>Created once, on whichever thread asks first.</summary>
    public static SightLines OfCity => city.Value;

    public SightLines(IEnumerable<CityThing> houses)
    {
        var footprints = houses
            .Where(static house => house.Model.Solid is { } solid && solid.Max.Y * house.Scale > MinHouseHeight)
            .Select(static house => Footprints.Corners(new(house.Foot.X, house.Foot.Z), house.Heading, house.Model.Solid!.Value, gap: 0f))
            .ToArray();
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var position in footprints.SelectMany(static corners => corners))
            (low, high) = (Vector2.Min(low, position), Vector2.Max(high, position));
        corner = low;
        (columns, rows) =
            footprints.Length == 0 ? (0, 0) : ((int)((high.X - low.X) / CellSize) + 1, (int)((high.Y - low.Y) / CellSize) + 1);
        isBuilt = new(columns * rows);
        foreach (var corners in footprints)
            Fill(corners);
    }

    /// <summary>
    /// Marks only cells completely inside the walls. Otherwise, people next to a house would count as hidden from a player farther along
    /// the same wall.
    /// </summary>
    void Fill(Vector2[] corners)
    {
        const float inside = 0.71f * CellSize;
        var (origin, along, across) = (corners[0], corners[1] - corners[0], corners[3] - corners[0]);
        var (length, depth) = (along.Length(), across.Length());
        along /= length;
        across /= depth;
        for (var i = inside; i <= length - inside; i += CellSize / 2f)
        for (var k = inside; k <= depth - inside; k += CellSize / 2f)
        {
            var cell = CellOf(origin + along * i + across * k);
            if (cell >= 0 && IsInside(MiddleOf(cell)))
                isBuilt[cell] = true;
        }

        bool IsInside(Vector2 position) =>
            Vector2.Dot(position - origin, along) is var i
            && i >= inside
            && i <= length - inside
            && Vector2.Dot(position - origin, across) is var k
            && k >= inside
            && k <= depth - inside;
    }

    Vector2 MiddleOf(int cell) => corner + new Vector2(cell % columns + 0.5f, cell / columns + 0.5f) * CellSize;

    int CellOf(Vector2 position)
    {
        var (x, y) = ((int)MathF.Floor((position.X - corner.X) / CellSize), (int)MathF.Floor((position.Y - corner.Y) / CellSize));
        return x < 0 || y < 0 || x >= columns || y >= rows ? -1 : y * columns + x;
    }

    /// <summary>
    /// Whether the place, and anything up to this distance to its left and right, is hidden from a person standing on the same ground.
    /// </summary>
    public bool IsHidden(Vector2 eye, Vector2 position, float beside)
    {
        var offset = position - eye;
        if (offset.LengthSquared() < 1f)
            return false;
        var aside = StreetNet.LeftOf(Vector2.Normalize(offset)) * beside;
        return IsHidden(eye, position) && IsHidden(eye, position + aside) && IsHidden(eye, position - aside);
    }

    bool IsHidden(Vector2 eye, Vector2 position)
    {
        var steps = (int)(Vector2.Distance(eye, position) / CellSize);
        for (int i = 1, built = 0; i < steps; i++)
        {
            built = CellOf(Vector2.Lerp(eye, position, i / (float)steps)) is var cell and >= 0 && isBuilt[cell] ? built + 1 : 0;
            if (built >= BlockingCells)
                return true;
        }
        return false;
    }
}
