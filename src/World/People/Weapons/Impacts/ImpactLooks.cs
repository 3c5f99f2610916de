namespace ZarnWorld;

/// <summary>Particle effects where a bullet hits: a puff of dust, plus grains, splinters or sparks.</summary>
static class ImpactLooks
{
    public const int PuffCount = 3;

    public static int GrainCount(Surface surface) =>
        surface switch
        {
            Surface.Metal => 9,
            Surface.Body => 0,
            _ => 6,
        };

    public static void Puff(ParticleSystem p, Surface surface)
    {
        var color = surface switch
        {
            Surface.Earth => new Color(0.46f, 0.36f, 0.26f, 0.5f),
            Surface.Gravel => new(0.60f, 0.56f, 0.50f, 0.5f),
            Surface.Grass => new(0.38f, 0.36f, 0.24f, 0.4f),
            Surface.Sand => new(0.80f, 0.70f, 0.52f, 0.55f),
            Surface.Wood => new(0.62f, 0.48f, 0.32f, 0.4f),
            Surface.Metal => new(0.70f, 0.70f, 0.72f, 0.18f),
            // Only some dust from the clothes.
            Surface.Body => new(0.75f, 0.73f, 0.70f, 0.28f),
            _ => new(0.74f, 0.70f, 0.64f, 0.55f),
        };
        p.SharedMaterial = new Material("Puff") { Kind = SurfaceKind.Transparent, Texture = SmokeTexture.Get() };
        p.PlaysOnStart = false;
        p.EmissionEnabled = false;
        p.MaxParticles = 40;
        p.StartLifetime = 0.55f;
        p.StartSpeed = 1.6f;
        p.StartSize = 0.16f;
        p.Variation = 0.4f;
        p.StartColor = color;
        p.EndColor = new(1f, 1f, 1f, 0f);
        p.SpreadAngle = 24f;
        p.ShapeRadius = 0.01f;
        p.Drag = 4f;
        p.GravityFactor = -0.02f;
        p.SizeOverLife = new(new(0f, 0.6f, 5f, 5f), new(1f, 2.6f, 1f, 1f));
    }

    public static void Grains(ParticleSystem p, Surface surface)
    {
        var sparks = surface == Surface.Metal;
        var color = surface switch
        {
            Surface.Metal => new Color(1f, 0.78f, 0.4f),
            Surface.Wood => new(0.55f, 0.38f, 0.20f),
            Surface.Grass => new(0.26f, 0.34f, 0.14f),
            Surface.Earth => new(0.30f, 0.22f, 0.15f),
            Surface.Sand => new(0.72f, 0.62f, 0.44f),
            _ => new(0.50f, 0.47f, 0.43f),
        };
        p.SharedMaterial = new Material("Grains") { Kind = sparks ? SurfaceKind.Additive : SurfaceKind.Transparent };
        p.PlaysOnStart = false;
        p.EmissionEnabled = false;
        p.MaxParticles = 80;
        p.StartLifetime = sparks ? 0.28f : 0.55f;
        p.StartSpeed = sparks ? 6.5f : 3.4f;
        p.StartSize = sparks ? 0.016f : 0.020f;
        p.Variation = 0.6f;
        p.StartColor = color;
        p.EndColor = sparks ? new(1f, 0.4f, 0.1f, 0f) : new(1f, 1f, 1f, 0.4f);
        p.SpreadAngle = 44f;
        p.ShapeRadius = 0.01f;
        p.GravityFactor = 1f;
        if (sparks)
            p.Stretch = 0.020f;
        else
            p.Stretch = surface == Surface.Wood ? 0.012f : 0f;
    }
}
