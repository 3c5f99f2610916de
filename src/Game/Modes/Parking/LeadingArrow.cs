using System.Numerics;

namespace ZarnStudios;

/// <summary>Leads to the bay from afar, and leaves while the driver comes in: above his car it would fill the picture.</summary>
public sealed class LeadingArrow : Component
{
    /// <summary>Metres from the eye.</summary>
    const float WholeFrom = 26f, GoneAt = 14f;
    /// <summary>Not nothing, by which no direction could be told.</summary>
    const float Least = 0.001f;

    [Authored] public float Size;

    protected override void OnLateFrame()
    {
        if (Camera.Main is not { } camera) return;
        var metres = Vector3.Distance(camera.Transform.Position, Transform.Position);
        Transform.LocalScale = new(Size * Math.Clamp((metres - GoneAt) / (WholeFrom - GoneAt), Least, 1f));
    }
}
