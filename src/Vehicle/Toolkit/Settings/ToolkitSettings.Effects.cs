namespace Rigwork.Base;

public partial class ToolkitSettings
{
    public bool useParticleSystems = true;
    public ParticleSystem? exhaustSmoke;
    public ParticleSystem? exhaustFlame;
    public ParticleSystem? NOSFlame;
    public ParticleSystem? tireExplosion;

    public bool useWheelMarks = true;

    /// <summary>In meters.</summary>
    public float wheelMarkGroundOffset = 0.02f;

    public bool useLights = true;
    public bool useIndicatorLightsAtEngineStall = true;
    public bool useIndicatorLightsInFog = true;
    public Light? exhaustFlameLight;

    /// <summary>Rate at which a lamp's brightness follows its switch, per second. LEDs switch instantly.</summary>
    public float lampLightsIntensityDamping = 10f;

    // ---- The AI drivers' path, drawn on the ground ----

    public bool useAIPathVisualizer = true;
    public Material? pathVisualizerMaterial;

    /// <summary>In meters.</summary>
    public float pathVisualizerGroundOffset = 0.1f;

    /// <summary>In meters.</summary>
    public float pathVisualizerWidth = 0.25f;

    /// <summary>Colors by excess speed: 0 if the car isn't too fast, 1 if it's far too fast.</summary>
    public (float Heat, Color Color)[] pathVisualizerHeatColorGradient = [(0f, new(0f, 0.5f, 1f)), (0.5f, Color.Yellow), (1f, Color.Red)];
}
