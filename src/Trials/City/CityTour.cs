using System.Numerics;

namespace ZarnTrials;

/// <summary>A road through all streets of the city and round its ring, on the right-hand lane.</summary>
public static class CityTour
{
    /// <summary>Metres before and behind a junction where one begins and ends to turn.</summary>
    const float Turning = 13f, Apart = 14f;

    /// <summary>m/s; the ring has none.</summary>
    public static float LimitAt(RoadSample road) => road.Width switch { < 3.5f => 8f, < 6f => 17f, < 8.2f => 24f, _ => 90f };

    public static RoadLine Make()
    {
        var net = CityPlan.Streets;
        var tour = net.Tour(from: 0);
        List<RoadPoint> points = [];
        for (var i = 0; i + 1 < tour.Count; i++)
        {
            var (a, b) = (net.Nodes[tour[i]], net.Nodes[tour[i + 1]]);
            var street = net.Streets[net.StreetsOf(tour[i]).First(s => net.Streets[s].Other(tour[i]) == tour[i + 1])];
            var (length, way) = (Vector2.Distance(a, b), Vector2.Normalize(b - a));
            // Clear of those who park.
            var aside = -StreetNet.LeftOf(way) * (street.Kind.Width * (street.Kind.Width > 12f ? 0.2f : 0.1f));
            if (length < 3f * Turning) Add((a + b) / 2f);
            else
            {
                // Close enough together that the curve doesn't swing out between them.
                var straight = (int)MathF.Ceiling((length - 2f * Turning) / Apart);
                for (var part = 0; part <= straight; part++) Add(a + way * float.Lerp(Turning, length - Turning, part / (float)straight));
            }

            void Add(Vector2 place) =>
                points.Add(new((place + aside).X, (place + aside).Y, CityLand.Level(place + aside)) { Width = street.Kind.Width / 2f });
        }
        return new(points, isClosed: false);
    }
}
