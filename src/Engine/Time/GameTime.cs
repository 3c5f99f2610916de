namespace ZarnEngine;

/// <summary>Counts frames and the physics steps that fall due.</summary>
sealed class GameTime
{
    public const float StepSeconds = 0.02f;
    /// <summary>A longer pause, such as a moved window, counts as this much.</summary>
    const float LongestFrame = 0.25f;

    double stepNow;
    double frameNow;
    float frameDelta;

    public float Scale = 1f;
    public int Frame;
    public double UnscaledNow;
    public float UnscaledDelta;
    public bool IsInStep;

    public float Delta => IsInStep ? StepSeconds : frameDelta;
    public double Now => IsInStep ? stepNow : frameNow;

    // Half a microsecond of tolerance: frames of 1/50 s get one step each, in spite of rounding.
    public bool IsStepDue => stepNow + StepSeconds <= frameNow + 5e-7;

    /// <summary>How far the frame lies between the last step and the next one, 0..1.</summary>
    public float StepFraction => Math.Clamp((float)((frameNow - stepNow) / StepSeconds), 0f, 1f);

    public void BeginFrame(float seconds)
    {
        UnscaledDelta = Math.Clamp(seconds, 0f, LongestFrame);
        frameDelta = UnscaledDelta * Scale;
        UnscaledNow += UnscaledDelta;
        frameNow += frameDelta;
        Frame++;
    }

    public void BeginStep()
    {
        stepNow += StepSeconds;
        IsInStep = true;
    }

    public void EndStep() => IsInStep = false;
    public void DropDueSteps() => stepNow = frameNow;
}
