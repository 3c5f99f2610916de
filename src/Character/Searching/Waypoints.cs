using System.Numerics;

namespace ZarnCharacter;

/// <summary>A patrol route. After the last point, it continues with the first.</summary>
public sealed class Waypoints : Component
{
    public Waypoint[] Points = [];

    public int FindNearest(Vector3 position)
    {
        var (nearest, nearestDistance) = (0, float.MaxValue);
        for (var i = 0; i < Points.Length; i++)
            if (Vector3.DistanceSquared(Points[i].Position, position) is var distance && distance < nearestDistance)
            {
                nearest = i;
                nearestDistance = distance;
            }
        return nearest;
    }
}
