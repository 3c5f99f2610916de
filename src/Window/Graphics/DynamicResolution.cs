namespace ZarnWindow;

/// <summary>
/// Resolution at which a software renderer draws the world, as a share of each side. It drops if most frames are late, and rises again when
/// hardly any are. The picture is stretched over the window. A real graphics card always uses the full resolution.
/// </summary>
sealed class DynamicResolution
{
    const float MinShare = 2f / 3f;
    const float Coarser = 0.92f;
    const float Finer = 1.03f;

    /// <summary>Number of frames that are evaluated together, because a single late one means nothing.</summary>
    const int FramesPerEvaluation = 16;

    /// <summary>A frame is late if it takes longer than its planned time multiplied by this.</summary>
    const double Tolerance = 1.05;

    /// <summary>After this many evaluations with hardly any late frames, a resolution that was too slow is tried again.</summary>
    const int RetryAfter = 64;

    int frames;
    int late;
    int calm;

    /// <summary>Lowest resolution that counts as too slow.</summary>
    float tooSlow = float.PositiveInfinity;

    public float Share { get; private set; } = 1f;

    /// <param name="due">Time that the frame should take, in seconds.</param>
    public void AddFrame(double frameSeconds, double due)
    {
        if (frameSeconds > due * Tolerance)
            late++;
        if (++frames < FramesPerEvaluation)
            return;
        if (late > FramesPerEvaluation / 2)
            Coarsen();
        else if (late <= 1)
            Refine();
        frames = late = 0;
    }

    void Coarsen()
    {
        // A slightly lower resolution would be too slow, too.
        tooSlow = Share * 0.97f;
        calm = 0;
        Share = Math.Max(Share * Coarser, MinShare);
    }

    void Refine()
    {
        if (++calm >= RetryAfter)
            tooSlow = float.PositiveInfinity;
        if (Share * Finer < tooSlow)
            Share = Math.Min(Share * Finer, 1f);
    }
}
