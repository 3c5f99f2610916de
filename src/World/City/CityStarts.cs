using System.Numerics;

namespace ZarnWorld;

/// <summary>Where players enter the city: at the curb of the avenue by the market, next to their cars.</summary>
public static class CityStarts
{
    public const int Players = 4;
    const int Column = 9;
    const int Row = 3;

    /// <summary>Distance from the corner to the first player, in meters.</summary>
    const float FirstDistance = 30f;

    /// <summary>Distance between two players, in meters.</summary>
    const float StartDistance = 9f;

    public static (Vector3 Position, float Heading) Car(int player) => At(player, StreetKind.Avenue.Half - 1.4f);

    public static (Vector3 Position, float Heading) Walker(int player) => At(player, StreetKind.Avenue.Half + 1.6f);

    /// <summary>Place on a long straight in the docks where a truck may wait for the player.</summary>
    public static readonly Vector2 TruckStop = CityMap.Corner(1.9f, 4f);

    /// <summary>Where a car may wait for the player in front of the police station.</summary>
    public static readonly Vector2 ByPoliceOffice = CityMap.Corner(4.35f, 6f);

    /// <summary>Where a car may wait for the player in front of the bank.</summary>
    public static readonly Vector2 ByBank = CityMap.Corner(9.6f, 6f);

    /// <summary>Whether the place must stay free of parked cars, because players set off here.</summary>
    internal static bool KeepsFree(Vector2 position)
    {
        const float around = 34f;
        const float aroundTruck = 75f;
        if (Vector2.Distance(position, TruckStop) < aroundTruck || IsOnWayOut(position, ByPoliceOffice) || IsOnWayOut(position, ByBank))
            return true;
        var (first, last) = (Car(0).Position, Car(Players - 1).Position);
        return Vector2.Distance(position, new((first.X + last.X) / 2f, (first.Z + last.Z) / 2f)) < around;
    }

    /// <summary>
    /// Whether the position is near a waiting car or in its way when it drives off to the west. The player's own car would hide obstacles
    /// there.
    /// </summary>
    static bool IsOnWayOut(Vector2 position, Vector2 car)
    {
        const float around = 16f;
        const float ahead = 30f;
        var nearest = car with { X = Math.Clamp(position.X, car.X - ahead, car.X) };
        return Vector2.Distance(position, nearest) < around;
    }

    static (Vector3, float) At(int player, float right)
    {
        var (from, to) = (CityMap.Corner(Column, Row), CityMap.Corner(Column, Row + 1));
        var direction = Vector2.Normalize(to - from);
        var position = from + direction * (FirstDistance + player * StartDistance) - StreetNet.LeftOf(direction) * right;
        return (CityLand.On(position, StreetBuilder.CurbHeight), MathF.Atan2(direction.X, direction.Y) * 180f / MathF.PI);
    }
}
