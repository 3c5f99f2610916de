using System.Numerics;

namespace ZarnWorld;

/// <summary>The road up the hill: four long legs with hairpins between them, where the street grid leaves room for it.</summary>
public static class HillRoad
{
    /// <summary>Column of the corner in the road's middle. No other street runs through the four blocks around it.</summary>
    public const int Column = 17;

    /// <summary>Row of the street crossing that this road replaces.</summary>
    public const int Row = 11;

    const float HalfLeg = 60f;
    const float BetweenLegs = 38f;
    const float FirstLeg = -78f;
    const int Legs = 4;
    const int StepsInBend = 5;

    /// <summary>Whether the road replaces the street from this corner to the next one, to the east or to the north.</summary>
    internal static bool Replaces(int column, int row, bool isAcross) =>
        isAcross ? row == Row && column is Column - 1 or Column : column == Column && row is Row - 1 or Row;

    /// <summary>Whether the road needs this street, because it begins or ends there.</summary>
    internal static bool Needs(int column, int row, bool isAcross) =>
        isAcross && row is Row - 1 or Row + 1 && column is Column - 1 or Column;

    /// <summary>Points between the road's two ends, uphill.</summary>
    public static IReadOnlyList<Vector2> Points { get; } = [.. MakePoints()];

    static Vector2 At(float right, float up)
    {
        var (west, east, middle) = (CityMap.Corner(Column - 1, Row), CityMap.Corner(Column + 1, Row), CityMap.Corner(Column, Row));
        var direction = Vector2.Normalize(east - west);
        return middle + direction * right + StreetNet.LeftOf(direction) * up;
    }

    static IEnumerable<Vector2> MakePoints()
    {
        // From the lower end, first to the right.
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
