using System.Numerics;

namespace ZarnWorld;

/// <summary>Where players come into the city: along the kerb of the avenue by the market, their cars beside them.</summary>
public static class CityStarts
{
    public const int Players = 4;
    const int Column = 9,
        Row = 3;

    /// <summary>Metres from the corner to the first, and from one to the next.</summary>
    const float First = 30f,
        Apart = 9f;

    public static (Vector3 Position, float Heading) Car(int player) => At(player, StreetKind.Avenue.Half - 1.4f);

    public static (Vector3 Position, float Heading) Walker(int player) => At(player, StreetKind.Avenue.Half + 1.6f);

    /// <summary>A long straight in the docks where a lorry may wait for somebody.</summary>
    public static readonly Vector2 LorryStop = CityMap.Corner(1.9f, 4f);

    /// <summary>Where somebody's car may wait for him: before the police office, and before the bank.</summary>
    public static readonly Vector2 ByPoliceOffice = CityMap.Corner(4.35f, 6f),
        ByBank = CityMap.Corner(9.6f, 6f);

    /// <summary>Players drive off here: nothing parks in their way.</summary>
    internal static bool KeepsFree(Vector2 place)
    {
        const float around = 34f,
            aroundLorry = 75f,
            aroundCar = 16f;
        if (
            Vector2.Distance(place, LorryStop) < aroundLorry
            || Vector2.Distance(place, ByPoliceOffice) < aroundCar
            || Vector2.Distance(place, ByBank) < aroundCar
        )
            return true;
        var (first, last) = (Car(0).Position, Car(Players - 1).Position);
        return Vector2.Distance(place, new((first.X + last.X) / 2f, (first.Z + last.Z) / 2f)) < around;
    }

    static (Vector3, float) At(int player, float right)
    {
        var (from, to) = (CityMap.Corner(Column, Row), CityMap.Corner(Column, Row + 1));
        var way = Vector2.Normalize(to - from);
        var place = from + way * (First + player * Apart) - StreetNet.LeftOf(way) * right;
        return (CityLand.On(place, StreetBuilder.KerbHeight), MathF.Atan2(way.X, way.Y) * 180f / MathF.PI);
    }
}
