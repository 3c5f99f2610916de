namespace ZarnEngine;

/// <summary>Fades out picture and sound before a scene change, and fades them in again after it. Not used without a window.</summary>
public sealed class SceneFade
{
    const float Seconds = 0.3f;

    /// <summary>Maximum time step, in seconds. It keeps the fade smooth during the long first frames of a scene.</summary>
    const float MaxStep = 0.05f;

    readonly List<Action> whenDark = [];

    /// <summary>From 0 for fully visible to 1 for black and silent.</summary>
    public float Darkness { get; private set; }

    internal void Darken(Action then) => whenDark.Add(then);

    internal void Update(float seconds)
    {
        var step = MathF.Min(seconds, MaxStep) / Seconds;
        Darkness = Math.Clamp(whenDark.Count > 0 ? Darkness + step : Darkness - step, 0f, 1f);
        if (Darkness < 1f || whenDark.Count == 0)
            return;
        Action[] due = [.. whenDark];
        whenDark.Clear();
        foreach (var change in due)
            change();
    }
}
