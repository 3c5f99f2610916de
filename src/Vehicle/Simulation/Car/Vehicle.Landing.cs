namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>m/s into the ground; a softer landing is none.</summary>
    const float SoftestLanding = 2f;

    [Runtime]
    Vector3 airVelocity;

    [Runtime]
    bool isInAir;

    /// <summary>m/s at which the car last came down, and how many times it has.</summary>
    [Runtime]
    public float LandingSpeed { get; private set; }

    [Runtime]
    public int Landings { get; private set; }

    /// <summary>What counts is the speed into the ground: a jump that ends on a slope is soft.</summary>
    void Land()
    {
        // From high up the body strikes before the wheels have found the ground.
        var isStruck = isInAir && !stats.isGrounded && stats.velocity.Y - airVelocity.Y > SoftestLanding;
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
        if (speed < SoftestLanding)
            return;
        (LandingSpeed, Landings) = (speed, Landings + 1);
        sfx?.Land(speed);
    }
}
