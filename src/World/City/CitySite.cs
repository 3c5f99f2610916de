using System.Numerics;

namespace ZarnWorld;

/// <summary>Blocks that belong to one thing which everybody knows; no street runs through them.</summary>
public sealed record CitySite(string Name, int Column, int Row, int Width = 1, int Depth = 1)
{
    public static readonly CitySite Market = new("Market", 8, 2) { IsAmongHouses = true },
        Church = new("Church", 10, 1) { IsAmongHouses = true },
        Bank = new("Bank", 9, 6),
        Park = new("Park", 10, 7, 2),
        PoliceOffice = new("Police office", 4, 6),
        TruckYard = new("Truck yard", 1, 2, 3),
        Port = new("Port", 2, 0, 2),
        BigWheel = new("Big wheel", 14, 0),
        Lookout = new("Lookout", 15, 12),
        CarPark = new("Car park", 8, 8),
        Gasworks = new("Gasworks", 2, 11, 2),
        Canal = new("Canal", 1, 13, 4);

    public static IReadOnlyList<CitySite> All { get; } =
    [Market, Church, Bank, Park, PoliceOffice, TruckYard, Port, BigWheel, Lookout, CarPark, Gasworks, Canal];

    /// <summary>Its district builds along its streets, wherever it leaves room.</summary>
    public bool IsAmongHouses { get; init; }

    public Vector2 Middle => CityMap.Corner(Column + Width / 2f, Row + Depth / 2f);

    /// <summary>Its middle, as high as the streets around.</summary>
    public Vector3 Ground => CityLand.On(Middle);

    /// <summary>Which way its front side looks, south at 0; the same for all that stands on it.</summary>
    public float Heading
    {
        get
        {
            var way = CityMap.Corner(Column + Width, Row + Depth / 2f) - CityMap.Corner(Column, Row + Depth / 2f);
            return MathF.Atan2(-way.Y, way.X) * 180f / MathF.PI;
        }
    }

    /// <summary>A place on it, metres to its right and towards its back.</summary>
    public Vector2 At(float right, float back)
    {
        var (sin, cos) = MathF.SinCos(Heading * MathF.PI / 180f);
        return Middle + new Vector2(cos * right + sin * back, cos * back - sin * right);
    }

    public bool Covers(int column, int row) => column >= Column && column < Column + Width && row >= Row && row < Row + Depth;

    public static CitySite? At(int column, int row) => All.FirstOrDefault(site => site.Covers(column, row));
}
