using System.Numerics;

namespace ZarnCharacter;

/// <remarks>
/// The capsule ends above the ground. A sphere cast finds the ground below and carries the character over it, which handles curbs, stairs,
/// and slopes alike.
/// </remarks>
public sealed partial class CharacterMotor
{
    /// <summary>
    /// Radius of the ground probe, as a share of the capsule's radius. It's smaller so that the probe doesn't hit walls that the capsule
    /// touches.
    /// </summary>
    const float ProbeShare = 0.5f;

    /// <summary>Vertical speed that corrects the height above the ground, in m/s per meter of error.</summary>
    const float CarryRate = 30f;

    /// <summary>Maximum vertical speed that corrects the height above the ground, in m/s.</summary>
    const float MaxCarrySpeed = 6f;

    /// <summary>
    /// A contact counts as a slope if the vertical part of the ground's normal is greater than this. Steeper contacts are edges.
    /// </summary>
    const float SlopeCosine = 0.7f;

    /// <summary>Minimum time in the air, in seconds, before a slow fall counts as falling or a landing is reported.</summary>
    const float MinFallSeconds = 0.3f;

    /// <summary>Downward speed, in m/s, at which a jump becomes a fall.</summary>
    const float FallingSpeed = 5f;

    /// <summary>Replaces <see cref="Agility"/> in the air, except during a jump.</summary>
    const float AirAgility = 1f;

    /// <summary>Minimum reach of the ground probe below the feet while in the air, in meters.</summary>
    const float Touchdown = 0.02f;

    const int Carrying =
        Layers.All
        & ~(
            1 << Layers.Character
            | 1 << Layers.Hitboxes
            | 1 << Layers.Covers
            | 1 << Layers.IgnoreRaycast
            | 1 << Layers.GettingIn
            | 1 << Layers.DrivingTriggers
        );

    /// <summary>Distance from the soles to the lower end of the capsule, in meters.</summary>
    [Runtime]
    float gap;

    [Runtime]
    float fallVelocity;

    [Runtime]
    float noGroundSeconds;

    [Runtime]
    float ignoreGroundSeconds;

    [Runtime]
    Vector3 groundNormal = Vector3.UnitY;

    protected override void OnPhysicsStep()
    {
        if (!started || isGetInCar)
            return;
        if (!IsControlledHere || body.IsKinematic)
            return;
        if (IsClimbing)
        {
            body.Velocity = (ClimbPosition() - Transform.Position) / Time.Delta;
            planarVelocity = default;
            fallVelocity = 0f;
            noGroundSeconds = 0f;
            return;
        }
        TakeBumps();
        Accelerate(isJumping ? jumpVelocity : wantedVelocity, IsGrounded || isJumping ? Agility : AirAgility);
        ignoreGroundSeconds -= Time.Delta;
        var upward = FindGround(out var distance) ? Carry(distance) : Fall();
        body.Velocity = planarVelocity with { Y = upward };
    }

    /// <summary>Accelerates toward the wanted velocity. Turns keep the speed; only a reversal slows the character down first.</summary>
    void Accelerate(Vector3 wanted, float agility)
    {
        const float back = -0.3f;
        var (pace, goal) = (planarVelocity.Length(), wanted.Length());
        var turnsBack = pace < 0.1f || goal < 0.1f || Vector3.Dot(planarVelocity, wanted) < back * pace * goal;
        Util.Lerp(ref planarVelocity, wanted, agility);
        if (turnsBack || planarVelocity.LengthSquared() < 1e-4f)
            return;
        Util.Lerp(ref pace, goal, agility);
        planarVelocity = Vector3.Normalize(planarVelocity) * pace;
    }

    /// <summary>Adopts the velocity that remains after collisions. Otherwise, the legs would keep running against a wall.</summary>
    void TakeBumps()
    {
        var left = body.Velocity;
        if (IsGrounded || noGroundSeconds > 0f)
            planarVelocity = left with { Y = 0f };
        if (noGroundSeconds > 0f && fallVelocity > 0f)
            fallVelocity = MathF.Min(fallVelocity, MathF.Max(left.Y, 0f));
    }

    /// <param name="distance">Distance from the soles down to the ground, in meters; negative if the ground is above them.</param>
    bool FindGround(out float distance)
    {
        distance = 0f;
        if (ignoreGroundSeconds > 0f)
            return false;
        var radius = capsule.Radius * ProbeShare;
        var start = gap + capsule.Radius;
        var reach = IsGrounded ? GroundThreshold : MathF.Max(Touchdown, -fallVelocity * Time.Delta);
        if (
            !Physics.SphereCast(
                Transform.Position + new Vector3(0f, start, 0f),
                radius,
                -Vector3.UnitY,
                out var hit,
                start - radius + reach,
                Carrying,
                caster: capsule
            )
        )
            return false;
        if (!CanStandOn(hit))
            return false;
        distance = hit.Distance + radius - start;
        groundNormal = hit.Normal;
        return true;
    }

    /// <summary>
    /// Whether the ground is flat enough. At an edge, the sphere reports a steep normal, so the ground behind the edge is tested, too.
    /// </summary>
    bool CanStandOn(in RaycastHit hit)
    {
        var flattest = MathF.Cos(MaxSlope * (MathF.PI / 180f));
        if (hit.Normal.Y >= flattest)
            return true;
        var behind = hit.Point - HorizontalDirection(hit.Normal) * 0.03f + new Vector3(0f, 0.2f, 0f);
        return Physics.Raycast(behind, -Vector3.UnitY, out var ground, 0.3f, Carrying) && ground.Normal.Y >= flattest;
    }

    float Carry(float distance)
    {
        if (!IsGrounded)
            Land();
        IsGrounded = true;
        IsFalling = false;
        noGroundSeconds = 0f;
        fallVelocity = 0f;
        // The slope predicts the height of the ground after this step.
        var slope = groundNormal.Y > SlopeCosine ? -Vector3.Dot(planarVelocity, groundNormal) / groundNormal.Y : 0f;
        var maxSpeed = planarVelocity.Length() + 1f;
        return Math.Clamp(slope, -maxSpeed, maxSpeed) + Math.Clamp(-distance * CarryRate, -MaxCarrySpeed, MaxCarrySpeed);
    }

    float Fall()
    {
        if (IsGrounded && fallVelocity <= 0f)
            fallVelocity = MathF.Min(0f, body.Velocity.Y);
        IsGrounded = false;
        noGroundSeconds += Time.Delta;
        fallVelocity -= Gravity * Time.Delta;
        if (fallVelocity < -FallingSpeed)
            EndJump();
        IsFalling =
            !isJumping
            && (
                fallVelocity < -FallingSpeed
                || noGroundSeconds > MinFallSeconds && !Physics.Raycast(Transform.Position, -Vector3.UnitY, out _, FallThreshold, Carrying)
            );
        return fallVelocity;
    }

    void Land()
    {
        EndJump();
        if (noGroundSeconds < MinFallSeconds || !IsAlive)
            return;
        foreach (var listener in physicsListeners)
            listener.OnLand();
        Landed.Invoke();
    }
}
