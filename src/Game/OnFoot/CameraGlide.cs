using System.Numerics;

namespace ZarnStudios;

/// <summary>Moves the view smoothly from another camera's pose to this camera's own, which must be set every frame.</summary>
/// <remarks>Add it when the object is created. Added in the middle of a frame, it would miss that frame, and the view would jump.</remarks>
[CallOrder(60)] // After the cameras' own late calls.
public sealed class CameraGlide : Component
{
    const float Seconds = 0.6f;

    [Runtime]
    Camera lens = null!;

    [Runtime]
    (Vector3 Position, Quaternion Rotation, float FieldOfView) start;

    [Runtime]
    float passed = Seconds;

    /// <param name="rig">Carries the camera that takes over.</param>
    public static void Begin(Component rig, Camera from)
    {
        if (rig.GetComponent<CameraGlide>() is not { } glide || rig.GetComponentInChildren<Camera>(includeInactive: true) is not { } lens)
            return;
        glide.lens = lens;
        glide.passed = 0f;
        glide.start = (from.Transform.Position, from.Transform.Rotation, from.FieldOfView);
    }

    protected override void OnLateFrame()
    {
        if (passed >= Seconds)
            return;
        passed += Time.Delta;
        var share = MathF.Min(passed / Seconds, 1f);
        share *= share * (3f - 2f * share);
        Transform.SetPositionAndRotation(
            Vector3.Lerp(start.Position, Transform.Position, share),
            Quaternion.Slerp(start.Rotation, Transform.Rotation, share)
        );
        lens.FieldOfView = float.Lerp(start.FieldOfView, lens.FieldOfView, share);
    }
}
