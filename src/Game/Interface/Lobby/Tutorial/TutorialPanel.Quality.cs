using System.Collections;

namespace ZarnStudios;

public sealed partial class TutorialPanel
{
    const float SecondsBeforeChoice = 3f;
    /// <summary>Frames per second from which the next quality is bearable.</summary>
    const float MediumFrom = 15f, HighFrom = 27f;

    public float measureDuration = 3f;
    [Runtime] public float totalFPS, averageFPS;
    [Runtime] public int frameCount;

    /// <summary>While the player reads the first hint.</summary>
    public IEnumerator MeasureFPS()
    {
        (totalFPS, frameCount) = (0f, 0);
        for (var timer = 0f; timer < measureDuration; timer += Time.UnscaledDelta)
        {
            frameCount++;
            totalFPS += 1f / MathF.Max(Time.UnscaledDelta, 1e-4f);
            yield return null;
        }
        averageFPS = totalFPS / frameCount;
        Log.Info("Average FPS: " + averageFPS);
        StartRoutine(HideOptimizedPanel());
    }

    IEnumerator HideOptimizedPanel()
    {
        yield return Wait.RealSeconds(SecondsBeforeChoice);
        var quality = averageFPS < MediumFrom ? 0 : averageFPS < HighFrom ? 1 : 2;
        QualityManager.Instance!.SetTutorialQuality(quality);
        if (EnvironmentManager.Instance.Alive()?.highObject.Alive() is { } details) details.SetActive(quality > 0);
        QualityManager.Instance.CheckQuality();
        if (!isHinting) Time.Scale = 1f;
    }
}
