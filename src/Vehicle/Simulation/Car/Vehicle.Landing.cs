namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>Speed toward the ground, in m/s, below which a landing is ignored.</summary>
    const float MinLandingSpeed = 2f;

    [Runtime]
    Vector3 airVelocity;

    [Runtime]
    bool isInAir;

    /// <summary>Speed of the last landing, in m/s.</summary>
    [Runtime]
    public float LandingSpeed { get; private set; }

    /// <summary>Number of landings so far.</summary>
    [Runtime]
    public int Landings { get; private set; }

    /// <summary>Detects landings. Only the speed toward the ground counts, so a jump that ends on a downward slope lands softly.</summary>
    void Land()
    {
        // After a long fall, the body may hit the ground before the wheels touch it.
        var isStruck = isInAir && !stats.isGrounded && stats.velocity.Y - airVelocity.Y > MinLandingSpeed;
        var hasLanded = isInAir && (stats.isGrounded || isStruck);
        isInAir = !stats.isGrounded && !isStruck;
        if (isInAir)
            airVelocity = stats.velocity;
        if (!hasLanded)
            return;
        var ground = Vector3.UnitY;
        foreach (var wheel in wheels)
            if (wheel.Instance is { IsGrounded: true } first)
                ground = first.HitInfo.Normal;
        var speed = -Vector3.Dot(airVelocity, ground);
        if (speed < MinLandingSpeed)
            return;
        LandingSpeed = speed;
        Landings++;
        sfx?.Land(speed);
        inputs.RumbleOnImpact(this, speed);
    }
}
