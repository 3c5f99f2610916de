namespace ZarnStudios;

/// <summary>
/// In a window narrower than <see cref="MinAspect"/>, widens the vertical field of view so that the horizontal one stays the same. Otherwise,
/// a car or its driver would be cut off.
/// </summary>
public sealed class FixedHorizontalView : Component
{
    /// <summary>Width divided by height.</summary>
    public float MinAspect = 16f / 9f;

    /// <summary>Vertical field of view in wider windows, in degrees.</summary>
    public float FieldOfView = 60f;

    protected override void OnFrame()
    {
        var widening = MathF.Max(MinAspect * Screen.Height / Screen.Width, 1f);
        GetComponent<VirtualCamera>()!.FieldOfView = float.RadiansToDegrees(
            2f * MathF.Atan(MathF.Tan(float.DegreesToRadians(FieldOfView) / 2f) * widening)
        );
    }
}
