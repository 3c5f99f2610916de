namespace ZarnWorld;

/// <summary>Particle effects of an explosion.</summary>
static class ExplosionLooks
{
    public static void Fire(ParticleSystem p)
    {
        Once(p, "Fire", SurfaceKind.Additive, 16);
        p.SharedMaterial!.Texture = SmokePicture.Get();
        (p.StartLifetime, p.StartSpeed, p.StartSize, p.Variation, p.Drag) = (0.30f, 5f, 1.1f, 0.5f, 5f);
        (p.StartColor, p.EndColor, p.SpreadAngle, p.ShapeRadius) = (new(1f, 0.72f, 0.34f), new(0.9f, 0.25f, 0.05f, 0f), 85f, 0.25f);
        p.SizeOverLife = new(new(0f, 0.5f, 6f, 6f), new(1f, 2.2f, 0.5f, 0.5f));
    }

    public static void Smoke(ParticleSystem p)
    {
        Once(p, "Smoke", SurfaceKind.Transparent, 22);
        p.SharedMaterial!.Texture = SmokePicture.Get();
        (p.StartLifetime, p.StartSpeed, p.StartSize, p.Variation, p.Drag) = (2.2f, 4f, 1.2f, 0.5f, 2.6f);
        (p.StartColor, p.EndColor, p.SpreadAngle, p.ShapeRadius) = (new(0.30f, 0.28f, 0.26f, 0.62f), new(1.5f, 1.5f, 1.5f, 0f), 70f, 0.4f);
        (p.SizeOverLife, p.GravityFactor, p.StandsOnGround) = (new(new(0f, 0.7f, 4f, 4f), new(1f, 3.2f, 0.6f, 0.6f)), -0.03f, true);
    }

    public static void Earth(ParticleSystem p)
    {
        Once(p, "Earth", SurfaceKind.Transparent, 34);
        (p.StartLifetime, p.StartSpeed, p.StartSize, p.Variation, p.GravityFactor) = (1.1f, 9f, 0.07f, 0.7f, 1f);
        (p.StartColor, p.EndColor, p.SpreadAngle, p.ShapeRadius) = (new(0.28f, 0.24f, 0.20f), new(1f, 1f, 1f, 0.6f), 50f, 0.3f);
    }

    public static void Sparks(ParticleSystem p)
    {
        Once(p, "Sparks", SurfaceKind.Additive, 26);
        (p.StartLifetime, p.StartSpeed, p.StartSize, p.Variation, p.GravityFactor, p.Stretch) = (0.45f, 15f, 0.035f, 0.6f, 0.6f, 0.03f);
        (p.StartColor, p.EndColor, p.SpreadAngle, p.ShapeRadius) = (new(1f, 0.8f, 0.45f), new(1f, 0.35f, 0.1f, 0f), 80f, 0.2f);
    }

    static void Once(ParticleSystem p, string name, SurfaceKind kind, int count)
    {
        p.SharedMaterial = new Material(name) { Kind = kind };
        (p.Loops, p.Duration, p.EmissionRate, p.Burst, p.MaxParticles) = (false, 0.1f, 0f, count, count);
    }
}
