using System.Numerics;

namespace ZarnWorld;

/// <summary>Effects where bullets hit: dust, splinters or sparks, depending on the surface, plus a mark and a sound.</summary>
public sealed class Impacts : Component
{
    /// <summary>Number of places that impact sounds can come from at the same time.</summary>
    const int Sources = 4;

    static Impacts? current;

    [Runtime]
    readonly BulletMarks marks = new();

    [Runtime]
    readonly ParticleSystem?[] clouds = new ParticleSystem?[Enum.GetValues<Surface>().Length];

    [Runtime]
    readonly ParticleSystem?[] grains = new ParticleSystem?[Enum.GetValues<Surface>().Length];

    [Runtime]
    readonly AudioSource?[] sources = new AudioSource?[Sources];

    [Runtime]
    int next;

    /// <summary>Makes sure that the current scene shows impacts.</summary>
    public static void Show()
    {
        if (!current)
            current = new SceneObject("Impacts").AddComponent<Impacts>();
    }

    protected override void OnEnabled() => Hear(Projectile.Landed, Land);

    protected override void OnFrame() => marks.Age();

    void Land(ProjectileImpact impact)
    {
        if (!impact.Target)
            return;
        var (position, normal) = (impact.Hit.Position, impact.Normal.LengthSquared() > 0.5f ? impact.Normal : impact.Hit.Normal);
        var surface = Surfaces.At(impact.Target, position);
        Burst(ref clouds[(int)surface], ImpactLooks.Puff, surface, position, normal, ImpactLooks.PuffCount);
        Burst(ref grains[(int)surface], ImpactLooks.Grains, surface, position, normal, ImpactLooks.GrainCount(surface));
        if (surface != Surface.Body)
            marks.Leave(impact.Target, position, normal, Game.Random.Next(360));
        PlaySound(surface, position);
    }

    void Burst(
        ref ParticleSystem? system,
        Action<ParticleSystem, Surface> look,
        Surface surface,
        Vector3 position,
        Vector3 normal,
        int count
    )
    {
        if (!system)
            system = Make(look, surface);
        system.Transform.SetPositionAndRotation(position + normal * 0.02f, Rotations.Look(normal));
        system.Emit(count);
    }

    ParticleSystem Make(Action<ParticleSystem, Surface> look, Surface surface) =>
        new SceneObject("Burst", Transform).AddComponent<ParticleSystem>(p => look(p, surface));

    void PlaySound(Surface surface, Vector3 position)
    {
        ref var source = ref sources[next];
        next = (next + 1) % Sources;
        if (!source)
            source = new SceneObject("Knock", Transform).AddComponent<AudioSource>(static s =>
                (s.SpatialBlend, s.MinDistance, s.MaxDistance) = (1f, 2f, 70f)
            );
        source.Transform.Position = position;
        source.PlayOnce(ImpactSounds.Next(surface), 0.7f);
    }
}
