namespace ZarnStudios;

/// <summary>Shows the frames per second in a corner of the screen, with the minimum and maximum so far.</summary>
public sealed class FPSCounterPro : Component
{
    const float Smoothing = 0.1f;
    const int CanvasOrder = 200;

    /// <summary>Smoothed frame time, in seconds.</summary>
    [Runtime]
    public float deltaTime { get; private set; }

    [Runtime]
    public float minFps { get; private set; } = 999f;

    [Runtime]
    public float maxFps { get; private set; }

    [Runtime]
    (int, int, int) shown;

    protected override void OnFrame()
    {
        deltaTime += (Time.UnscaledDelta - deltaTime) * Smoothing;
        if (deltaTime <= 0f)
            return;
        var fps = 1f / deltaTime;
        minFps = MathF.Min(minFps, fps);
        maxFps = MathF.Max(maxFps, fps);
        var now = ((int)MathF.Round(fps), (int)MathF.Round(minFps), (int)MathF.Round(maxFps));
        if (now == shown)
            return;
        shown = now;
        GetComponent<TextLabel>()!.Text = $"FPS: {now.Item1}\nMin: {now.Item2}\nMax: {now.Item3}";
    }

    public static FPSCounterPro Add()
    {
        var canvas = Kit.Canvas("Frame rate", CanvasOrder, takesFocus: false);
        var label = Kit.Text(canvas, "", 54f, "Frames a second", color: Color.White).Sized(600f, 200f).At(0f, 1f, 10f, -10f);
        return label.SceneObject.AddComponent<FPSCounterPro>();
    }
}
