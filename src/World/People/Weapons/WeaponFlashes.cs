namespace ZarnWorld;

/// <summary>Particle effects of a shot: muzzle flash, smoke, and shells.</summary>
static class WeaponFlashes
{
    public const int FlashCount = 7;

    /// <summary>Visible for two or three frames.</summary>
    public static void Flash(ParticleSystem p, HeldThing gun)
    {
        var size = gun switch
        {
            HeldThing.Shotgun => 0.28f,
            HeldThing.Rifle => 0.21f,
            _ => 0.16f,
        };
        p.SharedMaterial = new Material("Muzzle flash") { Kind = SurfaceKind.Additive };
        (p.PlaysOnStart, p.EmissionEnabled, p.MaxParticles, p.SimulatesInWorldSpace) = (false, false, 24, false);
        (p.StartLifetime, p.StartSpeed, p.StartSize, p.Variation, p.Stretch) = (0.050f, 1.8f, size, 0.45f, 0.060f);
        (p.StartColor, p.EndColor) = (new(1f, 0.88f, 0.58f), new(1f, 0.6f, 0.25f, 0.5f));
        (p.SpreadAngle, p.ShapeRadius) = (gun == HeldThing.Shotgun ? 26f : 17f, 0.004f);
    }

    public static void Smoke(ParticleSystem p)
    {
        p.SharedMaterial = new Material("Gun smoke") { Kind = SurfaceKind.Transparent, Texture = SmokePicture.Get() };
        (p.PlaysOnStart, p.EmissionEnabled, p.MaxParticles) = (false, false, 24);
        (p.StartLifetime, p.StartSpeed, p.StartSize, p.Variation, p.Drag) = (0.5f, 1.5f, 0.09f, 0.4f, 4f);
        (p.StartColor, p.EndColor) = (new(0.85f, 0.85f, 0.86f, 0.16f), new(1f, 1f, 1f, 0f));
        (p.SpreadAngle, p.ShapeRadius, p.GravityFactor) = (16f, 0.005f, -0.05f);
        p.SizeOverLife = new(new(0f, 0.6f, 5f, 5f), new(1f, 3f, 1f, 1f));
    }

    /// <summary>Shells fly out to the right and up.</summary>
    public static void Shells(ParticleSystem p, HeldThing gun)
    {
        p.SharedMaterial = new Material("Shells") { Kind = SurfaceKind.Transparent };
        (p.PlaysOnStart, p.EmissionEnabled, p.MaxParticles) = (false, false, 12);
        (p.StartLifetime, p.StartSpeed, p.StartSize, p.Variation, p.Spin) = (
            0.7f,
            2.4f,
            gun == HeldThing.Shotgun ? 0.024f : 0.014f,
            0.2f,
            900f
        );
        p.StartColor = gun == HeldThing.Shotgun ? new(0.72f, 0.16f, 0.10f) : new(0.86f, 0.66f, 0.28f);
        (p.EndColor, p.SpreadAngle, p.GravityFactor, p.Stretch) = (Color.White, 12f, 1f, 0.008f);
        (p.Transform.LocalPosition, p.Transform.LocalEulerAngles) = (new(0.02f, 0.07f, 0.04f), new(-48f, 80f, 0f));
    }
}
