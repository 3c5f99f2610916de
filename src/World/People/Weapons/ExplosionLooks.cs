namespace ZarnWorld;

/// <summary>Particle effects of an explosion.</summary>
static class ExplosionLooks
{
    public static void Fire(ParticleSystem p)
    {
        Once(p, "Fire", SurfaceKind.Additive, 16);
        p.SharedMaterial!.Texture = SmokeTexture.Get();
        p.StartLifetime = 0.30f;
        p.StartSpeed = 5f;
        p.StartSize = 1.1f;
        p.Variation = 0.5f;
        p.Drag = 5f;
        p.StartColor = new(1f, 0.72f, 0.34f);
        p.EndColor = new(0.9f, 0.25f, 0.05f, 0f);
        p.SpreadAngle = 85f;
        p.ShapeRadius = 0.25f;
        p.SizeOverLife = new(new(0f, 0.5f, 6f, 6f), new(1f, 2.2f, 0.5f, 0.5f));
    }

    public static void Smoke(ParticleSystem p)
    {
        Once(p, "Smoke", SurfaceKind.Transparent, 22);
        p.SharedMaterial!.Texture = SmokeTexture.Get();
        p.StartLifetime = 2.2f;
        p.StartSpeed = 4f;
        p.StartSize = 1.2f;
        p.Variation = 0.5f;
        p.Drag = 2.6f;
        p.StartColor = new(0.30f, 0.28f, 0.26f, 0.62f);
        p.EndColor = new(1.5f, 1.5f, 1.5f, 0f);
        p.SpreadAngle = 70f;
        p.ShapeRadius = 0.4f;
        p.SizeOverLife = new(new(0f, 0.7f, 4f, 4f), new(1f, 3.2f, 0.6f, 0.6f));
        p.GravityFactor = -0.03f;
        p.StandsOnGround = true;
    }

    public static void Earth(ParticleSystem p)
    {
        Once(p, "Earth", SurfaceKind.Transparent, 34);
        p.StartLifetime = 1.1f;
        p.StartSpeed = 9f;
        p.StartSize = 0.07f;
        p.Variation = 0.7f;
        p.GravityFactor = 1f;
        p.StartColor = new(0.28f, 0.24f, 0.20f);
        p.EndColor = new(1f, 1f, 1f, 0.6f);
        p.SpreadAngle = 50f;
        p.ShapeRadius = 0.3f;
    }

    public static void Sparks(ParticleSystem p)
    {
        Once(p, "Sparks", SurfaceKind.Additive, 26);
        p.StartLifetime = 0.45f;
        p.StartSpeed = 15f;
        p.StartSize = 0.035f;
        p.Variation = 0.6f;
        p.GravityFactor = 0.6f;
        p.Stretch = 0.03f;
        p.StartColor = new(1f, 0.8f, 0.45f);
        p.EndColor = new(1f, 0.35f, 0.1f, 0f);
        p.SpreadAngle = 80f;
        p.ShapeRadius = 0.2f;
    }

    static void Once(ParticleSystem p, string name, SurfaceKind kind, int count)
    {
        p.SharedMaterial = new Material(name) { Kind = kind };
        p.Loops = false;
        p.Duration = 0.1f;
        p.EmissionRate = 0f;
        p.Burst = count;
        p.MaxParticles = count;
    }
}
