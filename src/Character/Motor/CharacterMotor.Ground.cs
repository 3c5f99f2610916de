using System.Numerics;

namespace ZarnCharacter;

/// <summary>
/// Its capsule ends above the ground and is carried by what a falling sphere finds there: kerbs, stairs and slopes are all the same.
/// </summary>
public sealed partial class CharacterMotor
{
    /// <summary>Share of the capsule's radius: walls that it touches are no ground.</summary>
    const float ProbeShare = 0.5f;

    /// <summary>The share of the way to the ground that is made up in each second, and the m/s that this may take.</summary>
    const float CarryRate = 30f,
        FastestCarry = 6f;

    /// <summary>What is steeper is an edge and no slope.</summary>
    const float SlopeCosine = 0.7f;

    /// <summary>Seconds in the air that count as a fall from which one lands.</summary>
    const float ShortestFall = 0.3f;

    /// <summary>m/s downwards at which a jump has become a fall.</summary>
    const float FallingSpeed = 5f;

    /// <summary>How much of its way somebody changes in the air, in place of <see cref="Agility"/>.</summary>
    const float AirAgility = 1f;

    /// <summary>The last centimetres of somebody who comes down.</summary>
    const float Touchdown = 0.02f;
    const int Carrying =
        Layers.All
        & ~(
            1 << Layers.Character
            | 1 << Layers.Limbs
            | 1 << Layers.Covers
            | 1 << Layers.IgnoreRaycast
            | 1 << Layers.GettingIn
            | 1 << Layers.DrivingTriggers
        );

    /// <summary>Metres from the soles to the capsule.</summary>
    [Runtime]
    float gap;

    [Runtime]
    float fallVelocity,
        noGroundSeconds,
        ignoreGroundSeconds;

    [Runtime]
    Vector3 groundNormal = Vector3.UnitY;

    protected override void OnPhysicsStep()
    {
        if (!started || isGetInCar)
            return;
        if (!IsActingHere || body.IsKinematic)
            return;
        if (IsClimbing)
        {
            body.Velocity = (ClimbPlace() - Transform.Position) / Time.Delta;
            (planarVelocity, fallVelocity, noGroundSeconds) = (default, 0f, 0f);
            return;
        }
        TakeBumps();
        Accelerate(isJumping ? jumpVelocity : wantedVelocity, IsGrounded || isJumping ? Agility : AirAgility);
        ignoreGroundSeconds -= Time.Delta;
        var upwards = FindGround(out var distance) ? Carry(distance) : Fall();
        body.Velocity = planarVelocity with { Y = upwards };
    }

    /// <summary>Round a bend it keeps its pace; only who turns back slows down first.</summary>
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

    /// <summary>What is left of its speed after walls, ceilings and others: legs don't run on the spot.</summary>
    void TakeBumps()
    {
        var left = body.Velocity;
        if (IsGrounded || noGroundSeconds > 0f)
            planarVelocity = left with { Y = 0f };
        if (noGroundSeconds > 0f && fallVelocity > 0f)
            fallVelocity = MathF.Min(fallVelocity, MathF.Max(left.Y, 0f));
    }

    /// <param name="distance">Metres from the soles down to the ground; negative while it lies above them.</param>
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
                feeler: capsule
            )
        )
            return false;
        if (!CanStandOn(hit))
            return false;
        (distance, groundNormal) = (hit.Distance + radius - start, hit.Normal);
        return true;
    }

    /// <summary>An edge has a steep normal where the sphere meets it, and flat ground behind.</summary>
    bool CanStandOn(in RaycastHit hit)
    {
        var flattest = MathF.Cos(MaxSlope * (MathF.PI / 180f));
        if (hit.Normal.Y >= flattest)
            return true;
        var behind = hit.Point - Flat(hit.Normal) * 0.03f + new Vector3(0f, 0.2f, 0f);
        return Physics.Raycast(behind, -Vector3.UnitY, out var ground, 0.3f, Carrying) && ground.Normal.Y >= flattest;
    }

    float Carry(float distance)
    {
        if (!IsGrounded)
            Land();
        (IsGrounded, IsFalling, noGroundSeconds, fallVelocity) = (true, false, 0f, 0f);
        // The slope that it walks on says where the ground will be after this step.
        var slope = groundNormal.Y > SlopeCosine ? -Vector3.Dot(planarVelocity, groundNormal) / groundNormal.Y : 0f;
        var most = planarVelocity.Length() + 1f;
        return Math.Clamp(slope, -most, most) + Math.Clamp(-distance * CarryRate, -FastestCarry, FastestCarry);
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
                || noGroundSeconds > ShortestFall && !Physics.Raycast(Transform.Position, -Vector3.UnitY, out _, FallThreshold, Carrying)
            );
        return fallVelocity;
    }

    void Land()
    {
        EndJump();
        if (noGroundSeconds < ShortestFall || !IsAlive)
            return;
        foreach (var listener in physicsListeners)
            listener.OnLand();
        Landed.Invoke();
    }
}
