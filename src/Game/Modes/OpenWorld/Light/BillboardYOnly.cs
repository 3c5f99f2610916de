using System.Numerics;
using Rigwork.Base;

namespace ZarnStudios;

/// <summary>Turns an object around the vertical axis so that its back (−z) faces the driver's camera.</summary>
[CallOrder(70)] // After the camera has moved.
public sealed class BillboardYOnly : Component
{
    const float MinLengthSquared = 0.001f;

    [Runtime]
    public Camera? cam;

    protected override void OnStart() => cam = ToolkitBehaviour.Follower.Alive()?.GetComponentInChildren<Camera>(includeInactive: true);

    protected override void OnLateFrame()
    {
        if (!cam)
            return;
        var away = (Transform.Position - cam.Transform.Position) with { Y = 0f };
        if (away.LengthSquared() > MinLengthSquared)
            Transform.Rotation = Rotations.Look(away);
    }
}
