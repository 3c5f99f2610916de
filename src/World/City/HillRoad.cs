using System.Numerics;

namespace ZarnWorld;

/// <summary>The way up the hill in four long legs with a hairpin between each two, where the grid of streets makes room for it.</summary>
public static class HillRoad
{
    /// <summary>The corner of blocks in its middle; no other street runs through the four blocks around.</summary>
    public const int Column = 17,
        Row = 11;
    const float HalfLeg = 60f,
        BetweenLegs = 38f,
        FirstLeg = -78f;
    const int Legs = 4,
        StepsInBend = 5;

    /// <summary>From a corner to the next one on the right, or up.</summary>
    internal static bool Replaces(int column, int row, bool isAcross) =>
        isAcross ? row == Row && column is Column - 1 or Column : column == Column && row is Row - 1 or Row;

    /// <summary>Streets around it, which it begins and ends at.</summary>
    internal static bool Needs(int column, int row, bool isAcross) =>
        isAcross && row is Row - 1 or Row + 1 && column is Column - 1 or Column;

    /// <summary>Between its two ends, upwards.</summary>
    public static IReadOnlyList<Vector2> Points { get; } = [.. MakePoints()];

    static Vector2 At(float right, float up)
    {
        var (west, east, middle) = (CityMap.Corner(Column - 1, Row), CityMap.Corner(Column + 1, Row), CityMap.Corner(Column, Row));
        var way = Vector2.Normalize(east - west);
        return middle + way * right + StreetNet.LeftOf(way) * up;
    }

    static IEnumerable<Vector2> MakePoints()
    {
        // Out to the right from its lower end.
        yield return At(0f, FirstLeg - 24f);
        yield return At(16f, FirstLeg - 5f);
        for (var leg = 0; leg + 1 < Legs; leg++)
        {
            var (side, up) = (leg % 2 == 0 ? 1f : -1f, FirstLeg + leg * BetweenLegs);
            for (var i = 0; i <= StepsInBend; i++)
            {
                var (sin, cos) = MathF.SinCos(MathF.PI * i / StepsInBend);
                yield return At(side * (HalfLeg + sin * BetweenLegs / 2f), up + (1f - cos) * BetweenLegs / 2f);
            }
        }
        const float lastLeg = FirstLeg + (Legs - 1) * BetweenLegs;
        yield return At(16f, lastLeg + 5f);
        yield return At(0f, lastLeg + 24f);
    }
}
