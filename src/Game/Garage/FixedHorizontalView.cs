namespace ZarnStudios;

/// <summary>
/// Keeps the horizontal field of view in a narrow window by widening the vertical one, because the pages always cover the same share of the
/// width.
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
