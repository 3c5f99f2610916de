using System.Numerics;

namespace ZarnCharacter;

/// <summary>A patrol route. After the last point, it continues with the first.</summary>
public sealed class Waypoints : Component
{
    public Waypoint[] Points = [];

    public int FindNearest(Vector3 place)
    {
        var (nearest, least) = (0, float.MaxValue);
        for (var i = 0; i < Points.Length; i++)
            if (Vector3.DistanceSquared(Points[i].Position, place) is var distance && distance < least)
            {
                nearest = i;
                least = distance;
            }
        return nearest;
    }
}
