using System.Numerics;

namespace ZarnTrials;

/// <summary>Random views of the city as drivers see it: along the streets, at eye height.</summary>
static class CityEyes
{
    public const float EyeHeight = 1.7f;

    /// <summary>Returns an endless sequence of random views. The same seed always gives the same views.</summary>
    public static IEnumerable<(Vector3 Eye, Vector3 At)> Random(int seed)
    {
        var (random, net) = (new Random(seed), CityPlan.Streets);
        while (true)
        {
            var street = random.Next(net.Streets.Count);
            var (a, b) = (net.Nodes[net.Streets[street].From], net.Nodes[net.Streets[street].To]);
            if (random.Next(2) == 0)
                (a, b) = (b, a);
            var place = Vector2.Lerp(a, b, random.NextSingle());
            var eye = new Vector3(place.X, CityLand.Level(place) + EyeHeight, place.Y);
            yield return (eye, eye + new Vector3(b.X - a.X, 0f, b.Y - a.Y));
        }
    }
}
