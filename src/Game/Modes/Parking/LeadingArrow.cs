using System.Numerics;
using Rigwork.Base;

namespace ZarnStudios;

/// <summary>
/// Scales the arrow above a bay. It shrinks near the car, where it would fill the screen, and near the line of sight from the camera to the
/// car, where it would hide the car.
/// </summary>
[CallOrder(60)] // After the camera has moved.
public sealed class LeadingArrow : Component
{
    /// <summary>Distance from the line of sight, in meters, beyond which the arrow has its full size.</summary>
    const float WholeFrom = 16f;

    /// <summary>Distance from the line of sight, in meters, at which the arrow disappears.</summary>
    const float GoneAt = 5f;

    /// <summary>Minimum scale. At zero, the arrow's direction would be undefined.</summary>
    const float MinScale = 0.001f;

    [Authored]
    public float Size;

    protected override void OnLateFrame()
    {
        var meters = WholeFrom;
        if (ParkModeManager.Instance.Alive()?.carGo.Alive() is { } car)
        {
            var camera = ToolkitBehaviour.Follower.Alive()?.View.Alive()?.Transform ?? car.Transform;
            var (nearest, _) = PathManager.ProjectPointOnSegment(camera.Position, car.Transform.Position, Transform.Position);
            meters = Vector3.Distance(nearest, Transform.Position);
        }
        Transform.LocalScale = new(Size * Math.Clamp((meters - GoneAt) / (WholeFrom - GoneAt), MinScale, 1f));
    }
}
