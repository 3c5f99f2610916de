namespace ZarnStudios;

/// <summary>
/// In a window narrower than 16:9, widens the vertical field of view so that the horizontal one stays the same. The showroom's page always
/// covers the same share of the width, and the car has to fit beside it.
/// </summary>
public sealed class FixedHorizontalView : Component
{
    const float UsualAspect = 16f / 9f;

    /// <summary>Vertical field of view at 16:9, in degrees.</summary>
    public float FieldOfView = 60f;

    protected override void OnFrame()
    {
        var widening = MathF.Max(UsualAspect * Screen.Height / Screen.Width, 1f);
        GetComponent<VirtualCamera>()!.FieldOfView = float.RadiansToDegrees(
            2f * MathF.Atan(MathF.Tan(float.DegreesToRadians(FieldOfView) / 2f) * widening)
        );
    }
}
