namespace ZarnStudios;

/// <summary>Red lamps that brighten and fade as if they were rotating.</summary>
public sealed class AlarmLamps : Component
{
    const float TurnsPerSecond = 1.1f;
    const float MaxIntensity = 5f;

    [Authored]
    public Light[] Lamps = [];

    protected override void OnFrame()
    {
        for (var i = 0; i < Lamps.Length; i++)
        {
            var wave = MathF.Sin((Time.Now * TurnsPerSecond + i * 0.3f) * MathF.Tau);
            Lamps[i].Intensity = MaxIntensity * MathF.Max(wave, 0f);
        }
    }
}
