namespace ZarnWorld;

/// <summary>Dust from a hard landing: a flat ring around the feet.</summary>
static class LandingDust
{
    const int Puffs = 10;

    static SceneObject? template;

    public static SceneObject Template => template ? template : template = Game.Current.Scenes.MakeTemplate("Landing dust", static root =>
            {
                var ring = new SceneObject("Ring", root.Transform);
                ring.Transform.LocalEulerAngles = new(-90f, 0f, 0f);
                ring.AddComponent<ParticleSystem>(static p =>
                {
                    p.SharedMaterial = new Material("Dust") { Kind = SurfaceKind.Transparent, Texture = SmokePicture.Get() };
                    (p.Loops, p.Duration, p.EmissionRate, p.Burst, p.MaxParticles) = (false, 0.1f, 0f, Puffs, Puffs);
                    (p.StartLifetime, p.StartSpeed, p.StartSize, p.Variation, p.Drag) = (0.8f, 2.2f, 0.3f, 0.4f, 4f);
                    (p.StartColor, p.EndColor) = (new(0.82f, 0.78f, 0.72f, 0.7f), new(1f, 1f, 1f, 0f));
                    (p.SpreadAngle, p.ShapeRadius, p.GravityFactor, p.StandsOnGround) = (80f, 0.12f, -0.02f, true);
                    p.SizeOverLife = new(new(0f, 0.6f, 4f, 4f), new(1f, 2.4f, 0.8f, 0.8f));
                });
            });
}
