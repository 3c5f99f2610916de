namespace ZarnStudios;

/// <summary>In a narrow window its camera still sees as much from side to side: pages leave the same share of the width free.</summary>
public sealed class KeepsWidth : Component
{
    const float UsualAspect = 16f / 9f;

    /// <summary>Vertical, degrees, in a window of the usual form.</summary>
    public float FieldOfView = 60f;

    protected override void OnFrame()
    {
        var narrower = MathF.Max(UsualAspect * Screen.Height / Screen.Width, 1f);
        GetComponent<VirtualCamera>()!.FieldOfView = float.RadiansToDegrees(
            2f * MathF.Atan(MathF.Tan(float.DegreesToRadians(FieldOfView) / 2f) * narrower)
        );
    }
}
