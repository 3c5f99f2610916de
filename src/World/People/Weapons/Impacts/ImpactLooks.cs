namespace ZarnWorld;

/// <summary>Particle effects where a bullet hits: a puff of dust, plus grains, splinters or sparks.</summary>
static class ImpactLooks
{
    public const int CloudCount = 3;

    public static int GrainCount(Surface surface) =>
        surface switch
        {
            Surface.Metal => 9,
            Surface.Body => 0,
            _ => 6,
        };

    public static void Cloud(ParticleSystem p, Surface surface)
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
        p.SharedMaterial = new Material("Puff") { Kind = SurfaceKind.Transparent, Texture = SmokePicture.Get() };
        (p.PlaysOnStart, p.EmissionEnabled, p.MaxParticles) = (false, false, 40);
        (p.StartLifetime, p.StartSpeed, p.StartSize, p.Variation) = (0.55f, 1.6f, 0.16f, 0.4f);
        (p.StartColor, p.EndColor) = (color, new(1f, 1f, 1f, 0f));
        (p.SpreadAngle, p.ShapeRadius, p.Drag, p.GravityFactor) = (24f, 0.01f, 4f, -0.02f);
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
        (p.PlaysOnStart, p.EmissionEnabled, p.MaxParticles) = (false, false, 80);
        (p.StartLifetime, p.StartSpeed, p.StartSize, p.Variation) = sparks ? (0.28f, 6.5f, 0.016f, 0.6f) : (0.55f, 3.4f, 0.020f, 0.6f);
        (p.StartColor, p.EndColor) = (color, sparks ? new(1f, 0.4f, 0.1f, 0f) : new(1f, 1f, 1f, 0.4f));
        (p.SpreadAngle, p.ShapeRadius, p.GravityFactor, p.Stretch) = (
            44f,
            0.01f,
            1f,
            sparks ? 0.020f
            : surface == Surface.Wood ? 0.012f
            : 0f
        );
    }
}
