using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Light inside the truck. Fluorescent tubes are on while it waits. Once they are off, the light comes from a lamp that swings above the
/// car, and from things that pass outside and shine through the slits between the boards.
/// </summary>
public sealed class LorryInside : Component
{
    /// <summary>Period of the lamp's swing, in seconds.</summary>
    const float SwingSeconds = 1.5f;

    /// <summary>Time in which the swing decays by half, in seconds.</summary>
    const float SwingHalves = 2.6f;

    /// <summary>Amplitude of the swing after a blow, in degrees.</summary>
    const float Blow = 24f;

    /// <summary>Time that the tubes take to turn on or off.</summary>
    const float FadeSeconds = 0.25f;

    const float TubesShine = 1.5f;
    const float LampShines = 1.9f;
    const float PassingShines = 7f;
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
    float lit = 1f;

    [Runtime]
    float swing;

    [Runtime]
    float sinceBlow;

    [Runtime]
    Color passing;

    protected override void OnEnabled() => Shine();

    /// <summary>Makes the lamp swing.</summary>
    public void Shake() => (swing, sinceBlow) = (Blow, 0f);

    /// <summary>Shows the light of something bright that passes outside.</summary>
    /// <param name="along">Distance from the truck's rear edge, in meters.</param>
    /// <param name="color">Black if nothing passes.</param>
    public void LetPass(float along, Color color)
    {
        Passing.Transform.LocalPosition = Passing.Transform.LocalPosition with { Z = Math.Clamp(along, 0f, CarLorry.Length) };
        passing = color;
    }

    protected override void OnFrame()
    {
        lit = Math.Clamp(lit + (IsLit ? 1f : -1f) * Time.Delta / FadeSeconds, 0f, 1f);
        sinceBlow += Time.Delta;
        var now = swing * MathF.Pow(0.5f, sinceBlow / SwingHalves) * MathF.Sin(sinceBlow * MathF.Tau / SwingSeconds);
        Cord.LocalRotation = Rotations.FromEuler(now, 0f, now * 0.4f);
        Shine();
    }

    void Shine()
    {
        SceneryMaterials.For(LorryRoom.Lining).Emission = lining * lit;
        SceneryMaterials.For(LorryRoom.Tubes).Emission = tube * lit;
        SceneryMaterials.For(LorryRoom.Slits).Emission = new(
            street.R + 5f * passing.R,
            street.G + 5f * passing.G,
            street.B + 5f * passing.B
        );
        Tubes.Intensity = TubesShine * lit;
        Passing.Color = passing;
    }

    public static LorryInside Build(Transform lorry)
    {
        LorryRoom.Build(lorry);
        const float top = CarLorry.Floor + CarLorry.Height;
        const float middle = CarLorry.Length * 0.78f;
        var cord = new SceneObject("Lamp's cord", lorry).Transform;
        cord.LocalPosition = new(0f, top - 0.1f, middle);
        LorryRoom.BuildLamp(cord);
        Shining("Lamp", cord, new(0f, -0.62f, 0f), 9f, LampShines).Color = new(1f, 0.72f, 0.4f);
        var tubes = Shining("Tubes", lorry, new(0f, top - 0.4f, middle), 12f, TubesShine);
        var passing = Shining("Passing", lorry, new(-0.6f, CarLorry.Floor + 1.5f, 0f), 8f, PassingShines);
        return lorry.SceneObject.AddComponent<LorryInside>(i => (i.Tubes, i.Passing, i.Cord) = (tubes, passing, cord));
    }

    static Light Shining(string name, Transform parent, Vector3 place, float range, float intensity)
    {
        var holder = new SceneObject(name, parent);
        holder.Transform.LocalPosition = place;
        return holder.AddComponent<Light>(l =>
        {
            l.Kind = LightKind.Point;
            l.Range = range;
            l.Intensity = intensity;
            l.CastsShadow = false;
        });
    }
}
