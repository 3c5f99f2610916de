namespace ZarnEngine;

/// <summary>Between two scenes picture and sound go dark for a moment. Without a window scenes change at once.</summary>
public sealed class SceneFade
{
    const float Seconds = 0.3f;

    /// <summary>A scene's first frames are long: the light comes back in steps all the same.</summary>
    const float LongestStep = 0.05f;

    readonly List<Action> whenDark = [];

    /// <summary>0 open, 1 black and silent.</summary>
    public float Darkness { get; private set; }

    internal void Darken(Action then) => whenDark.Add(then);

    internal void Update(float seconds)
    {
        var step = MathF.Min(seconds, LongestStep) / Seconds;
        Darkness = Math.Clamp(whenDark.Count > 0 ? Darkness + step : Darkness - step, 0f, 1f);
        if (Darkness < 1f || whenDark.Count == 0)
            return;
        Action[] due = [.. whenDark];
        whenDark.Clear();
        foreach (var change in due)
            change();
    }
}
