using System.Numerics;

namespace ZarnTrials;

/// <summary>Carries its object along a road at a driver's pace.</summary>
public sealed class RoadFlight : Component
{
    [Authored]
    public RoadLine Line = null!;

    /// <summary>m/s.</summary>
    public float Speed = 25f;

    /// <summary>Metres above the road.</summary>
    public float Height = 2.6f;

    protected override void OnFrame()
    {
        var distance = Time.Now * Speed % Line.Length;
        var (here, ahead) = (Line.AtDistance(distance), Line.AtDistance((distance + 18f) % Line.Length));
        // Between two samples the line is straight enough.
        var place = here.Position + here.Forward * (distance - here.Distance) + Vector3.UnitY * Height;
        Transform.Position = place;
        Transform.Rotation = Quaternion.Slerp(
            Transform.Rotation,
            Rotations.Look(ahead.Position + Vector3.UnitY * Height * 0.6f - place),
            Math.Min(Time.Delta * 5f, 1f)
        );
        if (Time.Frame < 3)
            Transform.LookAt(ahead.Position);
    }
}
