/*
 * Prepares particle systems for the effects of a shot. Each method writes its settings into a
 * system that the caller passes in, and gives it a new material. Play on start and emission are
 * both switched off, so a configured system stays idle until other code makes it emit.
 */
namespace ZarnWorld;

/// <summary>Particle effects of a shot: muzzle flash, smoke, and shells.</summary>
static class WeaponFlashes
{
    public const int FlashCount = 7;

    /// <summary>Sets up the muzzle flash, which is visible for two or three frames.</summary>
    public static void Flash(ParticleSystem p, HeldItem gun)
    {
        // The shotgun has the widest flash and the rifle comes next. Every other item gets the
        // smallest size, so a new gun works without a case of its own.
        var size = gun switch
        {
            HeldItem.Shotgun => 0.28f,
            HeldItem.Rifle => 0.21f,
            _ => 0.16f,
        };
        p.SharedMaterial = new Material("Muzzle flash") { Kind = SurfaceKind.Additive };
        p.PlaysOnStart = false;
        p.EmissionEnabled = false;
        p.MaxParticles = 24;
        p.SimulatesInWorldSpace = false;
        p.StartLifetime = 0.050f;
        p.StartSpeed = 1.8f;
        p.StartSize = size;
        p.Variation = 0.45f;
        p.Stretch = 0.060f;
        p.StartColor = new(1f, 0.88f, 0.58f);
        p.EndColor = new(1f, 0.6f, 0.25f, 0.5f);
        p.SpreadAngle = gun == HeldItem.Shotgun ? 26f : 17f;
        p.ShapeRadius = 0.004f;
    }

    public static void Smoke(ParticleSystem p)
    {
        p.SharedMaterial = new Material("Gun smoke") { Kind = SurfaceKind.Transparent, Texture = SmokeTexture.Get() };
        p.PlaysOnStart = false;
        p.EmissionEnabled = false;
        p.MaxParticles = 24;
        p.StartLifetime = 0.5f;
        p.StartSpeed = 1.5f;
        p.StartSize = 0.09f;
        p.Variation = 0.4f;
        p.Drag = 4f;
        p.StartColor = new(0.85f, 0.85f, 0.86f, 0.16f);
        p.EndColor = new(1f, 1f, 1f, 0f);
        p.SpreadAngle = 16f;
        p.ShapeRadius = 0.005f;
        // A negative factor turns gravity around, so the smoke drifts up while the drag slows its
        // first push.
        p.GravityFactor = -0.05f;
        // Scale runs from 0.6 to 3 over a puff's life: 0.09 starts near 0.054 and ends near 0.27,
        // before variation.
        p.SizeOverLife = new(new(0f, 0.6f, 5f, 5f), new(1f, 3f, 1f, 1f));
    }

    /// <summary>Shells fly out to the right and up.</summary>
    public static void Shells(ParticleSystem p, HeldItem gun)
    {
        p.SharedMaterial = new Material("Shells") { Kind = SurfaceKind.Transparent };
        p.PlaysOnStart = false;
        p.EmissionEnabled = false;
        p.MaxParticles = 12;
        p.StartLifetime = 0.7f;
        p.StartSpeed = 2.4f;
        p.StartSize = gun == HeldItem.Shotgun ? 0.024f : 0.014f;
        p.Variation = 0.2f;
        p.Spin = 900f;
        p.StartColor = gun == HeldItem.Shotgun ? new(0.72f, 0.16f, 0.10f) : new(0.86f, 0.66f, 0.28f);
        p.EndColor = Color.White;
        p.SpreadAngle = 12f;
        p.GravityFactor = 1f;
        p.Stretch = 0.008f;
        p.Transform.LocalPosition = new(0.02f, 0.07f, 0.04f);
        // The negative pitch tips the direction up by 48°, and the yaw of 80° turns it almost
        // fully to the right.
        p.Transform.LocalEulerAngles = new(-48f, 80f, 0f);
    }
}
