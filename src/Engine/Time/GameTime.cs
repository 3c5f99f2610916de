namespace ZarnEngine;

/// <summary>Counts frames, and determines which physics steps are due.</summary>
sealed class GameTime
{
    public const float StepSeconds = 0.02f;

    /// <summary>
    /// Maximum number of physics steps per frame. On a slow machine, the game slows down instead of falling further and further behind.
    /// </summary>
    const int MaxStepsPerFrame = 5;

    const float MaxFrameSeconds = MaxStepsPerFrame * StepSeconds;

    /// <summary>
    /// Maximum unscaled frame time, in seconds. A longer interruption, such as loading or dragging the window, counts as this much.
    /// </summary>
    const float MaxUnscaledFrameSeconds = 0.25f;

    /// <summary>Absorbs rounding errors: five frames of 0.02 s must make 0.1 s.</summary>
    const double Tolerance = 1e-5;

    double stepNow;
    double frameNow;
    float frameDelta;

    public float Scale = 1f;
    public int Frame;

    /// <summary>Real time since the start, in seconds. Long frames count in full.</summary>
    public double UnscaledNow;

    /// <summary>Real time since the start, in seconds. Each frame counts for at most <see cref="MaxUnscaledFrameSeconds"/>.</summary>
    public double ClampedNow;

    public float UnscaledDelta;
    public bool IsInStep;

    public float Delta => IsInStep ? StepSeconds : frameDelta;
    public double Now => IsInStep ? stepNow : frameNow;

    public bool IsStepDue => stepNow + StepSeconds <= frameNow + Tolerance;

    public bool IsDue(double gameTime) => gameTime <= Now + Tolerance;

    public bool IsUnscaledDue(double realTime) => realTime <= UnscaledNow + Tolerance;

    /// <summary>Position of the frame between the last physics step and the next one, 0 to 1.</summary>
    public float StepFraction => Math.Clamp((float)((frameNow - stepNow) / StepSeconds), 0f, 1f);

    public void BeginFrame(float seconds)
    {
        seconds = MathF.Max(seconds, 0f);
        UnscaledDelta = MathF.Min(seconds, MaxUnscaledFrameSeconds);
        frameDelta = MathF.Min(seconds * Scale, MaxFrameSeconds);
        UnscaledNow += seconds;
        ClampedNow += UnscaledDelta;
        frameNow += frameDelta;
        Frame++;
    }

    public void BeginStep()
    {
        stepNow += StepSeconds;
        IsInStep = true;
    }

    public void EndStep() => IsInStep = false;
}
