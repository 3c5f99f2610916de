namespace ZarnStudios;

/// <summary>A flashing red alarm light. After <see cref="time"/>, the explosion starts and the screen fades to black.</summary>
public sealed class AlarmLightForAnimation : Component
{
    const float MaxIntensity = 120f;
    const float FlashSeconds = 0.3f;
    const float DelaySeconds = 0.4f;
    static readonly Color Dim = new(1f, 0f, 0f);
    static readonly Color Bright = new(13f, 0f, 0f, 13f);

    /// <summary>The explosion. Inactive until <see cref="time"/> has passed.</summary>
    [Authored]
    public SceneObject exp = null!;

    [Authored]
    public Material targetMaterial = null!;

    /// <summary>Seconds until the explosion.</summary>
    public float time;

    [Authored]
    public Image timeCanvas = null!;

    protected override void OnStart()
    {
        var light = GetComponent<Light>()!;
        Tween
            .Value(() => light.Intensity, value => light.Intensity = value, MaxIntensity, FlashSeconds)
            .Delay(DelaySeconds)
            .Loop(-1, backAndForth: true)
            .For(this);
        targetMaterial.Emission = Dim;
        Tween
            .Progress(FlashSeconds, share => targetMaterial.Emission = Color.Lerp(Dim, Bright, share))
            .Delay(DelaySeconds)
            .Loop(-1, backAndForth: true)
            .For(this);
        CallLater(Explosion, time);
    }

    void Explosion()
    {
        exp.SetActive(true);
        var from = timeCanvas.Color;
        Tween.Progress(0.5f, share => timeCanvas.Color = Color.Lerp(from, Color.Black, share)).Delay(0.7f).For(this);
    }
}
