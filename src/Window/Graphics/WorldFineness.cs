namespace ZarnWindow;

/// <summary>
/// Resolution at which a software renderer draws the world, as a share of each side. It drops if most frames are late, and rises again when
/// there's time to spare. The picture is stretched over the window. A real graphics card always uses the full resolution.
/// </summary>
sealed class WorldFineness
{
    const float Coarsest = 2f / 3f;
    const float Coarser = 0.92f;
    const float Finer = 1.03f;

    /// <summary>Number of frames that are evaluated together, because a single late one means nothing.</summary>
    const int Judged = 16;

    /// <summary>A frame is late if it takes longer than its time multiplied by this.</summary>
    const double Tolerance = 1.05;

    /// <summary>Number of evaluations with hardly any late frames after which a resolution that was too slow is tried again.</summary>
    const int Patience = 64;

    int frames;
    int late;
    int calm;

    /// <summary>Lowest resolution that is known to be too slow.</summary>
    float tooFine = float.PositiveInfinity;

    public float Share { get; private set; } = 1f;

    /// <param name="due">Time that the frame should take, in seconds.</param>
    public void Note(double frameSeconds, double due)
    {
        if (frameSeconds > due * Tolerance)
            late++;
        if (++frames < Judged)
            return;
        if (late > Judged / 2)
            Coarsen();
        else if (late <= 1)
            Refine();
        frames = late = 0;
    }

    void Coarsen()
    {
        // Slightly less would be too slow, too.
        tooFine = Share * 0.97f;
        calm = 0;
        Share = Math.Max(Share * Coarser, Coarsest);
    }

    void Refine()
    {
        if (++calm >= Patience)
            tooFine = float.PositiveInfinity;
        if (Share * Finer < tooFine)
            Share = Math.Min(Share * Finer, 1f);
    }
}
