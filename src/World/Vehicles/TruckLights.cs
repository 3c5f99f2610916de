using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Light inside the truck. The fluorescent tubes go out once the door has closed. Then the only light comes from a lamp that swings above
/// the car, and through the slits between the boards.
/// </summary>
public sealed class TruckLights : Component
{
    /// <summary>Period of the lamp's swing, in seconds.</summary>
    const float SwingSeconds = 1.5f;

    /// <summary>Time in which the swing decays by half, in seconds.</summary>
    const float SwingHalfLife = 2.6f;

    /// <summary>Amplitude of the swing after a jolt, in degrees.</summary>
    const float SwingAngle = 24f;

    /// <summary>Time that the tubes take to turn on or off, in seconds.</summary>
    const float FadeSeconds = 0.25f;

    const float TubeIntensity = 1.5f;
    const float LampIntensity = 1.9f;
    const float PassingIntensity = 7f;
    static readonly Color lining = new(0.4f, 0.41f, 0.42f);
    static readonly Color tube = new(1.5f, 1.52f, 1.6f);
    static readonly Color street = new(0.5f, 0.44f, 0.34f);

    [Authored]
    public Light Tubes = null!;

    [Authored]
    public Light Passing = null!;

    /// <summary>The lamp's cord, which swings from the ceiling.</summary>
    [Authored]
    public Transform Cord = null!;

    /// <summary>Whether the tubes are on.</summary>
    [Runtime]
    public bool IsLit = true;

    [Runtime]
    float tubeLevel = 1f;

    [Runtime]
    float swing;

    [Runtime]
    float sinceShake;

    [Runtime]
    Color passing;

    protected override void OnEnabled() => Shine();

    /// <summary>Makes the lamp swing.</summary>
    public void Shake() => (swing, sinceShake) = (SwingAngle, 0f);

    /// <summary>Shows the light of something bright that passes outside.</summary>
    /// <param name="along">Distance from the truck's rear edge, in meters.</param>
    /// <param name="color">Black if nothing passes.</param>
    public void ShowPassingLight(float along, Color color)
    {
        Passing.Transform.LocalPosition = Passing.Transform.LocalPosition with { Z = Math.Clamp(along, 0f, TransportTruck.Length) };
        passing = color;
    }

    protected override void OnFrame()
    {
        tubeLevel = Math.Clamp(tubeLevel + (IsLit ? 1f : -1f) * Time.Delta / FadeSeconds, 0f, 1f);
        sinceShake += Time.Delta;
        var now = swing * MathF.Pow(0.5f, sinceShake / SwingHalfLife) * MathF.Sin(sinceShake * MathF.Tau / SwingSeconds);
        Cord.LocalRotation = Rotations.FromEuler(now, 0f, now * 0.4f);
        Shine();
    }

    void Shine()
    {
        SceneryMaterials.For(TruckInterior.Lining).Emission = lining * tubeLevel;
        SceneryMaterials.For(TruckInterior.Tubes).Emission = tube * tubeLevel;
        SceneryMaterials.For(TruckInterior.Slits).Emission = new(
            street.R + 5f * passing.R,
            street.G + 5f * passing.G,
            street.B + 5f * passing.B
        );
        Tubes.Intensity = TubeIntensity * tubeLevel;
        Passing.Color = passing;
    }

    public static TruckLights Build(Transform truck)
    {
        TruckInterior.Build(truck);
        const float top = TransportTruck.Floor + TransportTruck.Height;
        const float middle = TransportTruck.Length * 0.78f;
        var cord = new SceneObject("Lamp's cord", truck).Transform;
        cord.LocalPosition = new(0f, top - 0.1f, middle);
        TruckInterior.BuildLamp(cord);
        AddLight("Lamp", cord, new(0f, -0.62f, 0f), 9f, LampIntensity).Color = new(1f, 0.72f, 0.4f);
        var tubes = AddLight("Tubes", truck, new(0f, top - 0.4f, middle), 12f, TubeIntensity);
        var passing = AddLight("Passing", truck, new(-0.6f, TransportTruck.Floor + 1.5f, 0f), 8f, PassingIntensity);
        return truck.SceneObject.AddComponent<TruckLights>(i => (i.Tubes, i.Passing, i.Cord) = (tubes, passing, cord));
    }

    static Light AddLight(string name, Transform parent, Vector3 position, float range, float intensity)
    {
        var holder = new SceneObject(name, parent);
        holder.Transform.LocalPosition = position;
        return holder.AddComponent<Light>(l =>
        {
            l.Kind = LightKind.Point;
            l.Range = range;
            l.Intensity = intensity;
            l.CastsShadow = false;
        });
    }
}
