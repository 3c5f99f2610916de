/*
 * Overwrites the light's own intensity each frame with Intensity scaled by noise, and does nothing
 * on an object without a light.
 */
namespace ZarnTrials;

/// <summary>Makes the light on its object flicker.</summary>
sealed class Flicker : Component
{
    public float Intensity { get; set; } = 1f;
    Light? lamp;

    protected override void OnCreated() => lamp = GetComponent<Light>();

    protected override void OnFrame()
    {
        if (lamp)
            lamp.Intensity = Intensity * (0.8f + 0.2f * Noise.At(Time.Now * 9f, 0.5f));
    }
}
