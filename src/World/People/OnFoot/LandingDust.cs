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
                    p.SharedMaterial = new Material("Dust") { Kind = SurfaceKind.Transparent, Texture = SmokeTexture.Get() };
                    p.Loops = false;
                    p.Duration = 0.1f;
                    p.EmissionRate = 0f;
                    p.Burst = Puffs;
                    p.MaxParticles = Puffs;
                    p.StartLifetime = 0.8f;
                    p.StartSpeed = 2.2f;
                    p.StartSize = 0.3f;
                    p.Variation = 0.4f;
                    p.Drag = 4f;
                    p.StartColor = new(0.82f, 0.78f, 0.72f, 0.7f);
                    p.EndColor = new(1f, 1f, 1f, 0f);
                    p.SpreadAngle = 80f;
                    p.ShapeRadius = 0.12f;
                    p.GravityFactor = -0.02f;
                    p.StandsOnGround = true;
                    p.SizeOverLife = new(new(0f, 0.6f, 4f, 4f), new(1f, 2.4f, 0.8f, 0.8f));
                });
            });
}
