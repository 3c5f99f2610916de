using System.Numerics;

namespace ZarnTrials;

/// <summary>Moves its object along a road at driving speed.</summary>
public sealed class RoadFlight : Component
{
    [Authored]
    public RoadLine Line = null!;

    /// <summary>In m/s.</summary>
    public float Speed = 25f;

    /// <summary>Height above the road, in meters.</summary>
    public float Height = 2.6f;

    protected override void OnFrame()
    {
        var distance = Time.Now * Speed % Line.Length;
        var (here, ahead) = (Line.AtDistance(distance), Line.AtDistance((distance + 18f) % Line.Length));
        // The road is nearly straight between two samples, so continue in a straight line from the nearest one.
        var position = here.Position + here.Forward * (distance - here.Distance) + Vector3.UnitY * Height;
        Transform.Position = position;
        Transform.Rotation = Quaternion.Slerp(
            Transform.Rotation,
            Rotations.Look(ahead.Position + Vector3.UnitY * Height * 0.6f - position),
            Math.Min(Time.Delta * 5f, 1f)
        );
        if (Time.Frame < 3)
            Transform.LookAt(ahead.Position);
    }
}
