namespace ZarnWindow;

/// <summary>
/// The share of each side at which a software renderer draws the world. Where most frames are late it fills fewer pixels,
/// which are stretched over the window, and takes finer ones again when it has time. A real card always draws all of them.
/// </summary>
sealed class WorldFineness
{
    const float Coarsest = 2f / 3f,
        Coarser = 0.92f,
        Finer = 1.03f;

    /// <summary>Frames that are judged together: a single late one tells nothing.</summary>
    const int Judged = 16;

    /// <summary>A frame that takes so much longer than its time isn't late yet.</summary>
    const double Tolerance = 1.05;

    /// <summary>Judgements without a late frame after which what was too fine is tried again.</summary>
    const int Patience = 64;

    int frames,
        late,
        calm;

    /// <summary>Known to be too slow.</summary>
    float tooFine = float.PositiveInfinity;

    public float Share { get; private set; } = 1f;

    /// <param name="due">What it should take, seconds.</param>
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
        // A little less would be too slow, too.
        (tooFine, calm) = (Share * 0.97f, 0);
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
