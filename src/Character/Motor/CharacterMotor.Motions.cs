using System.Numerics;

namespace ZarnCharacter;

/// <summary>Tells the animator what the body shall look like.</summary>
public sealed partial class CharacterMotor : IGoalSetter, IRootMover
{
    const float StanceRate = 8f,
        LegRate = 8f;

    /// <summary>Degrees of leaning for each m/s² of a change of its way, the most, and how soon it leans.</summary>
    const float Leaning = 0.7f,
        MostLeaning = 15f,
        LeanRate = 10f;

    /// <summary>How much of the way to its target the head turns.</summary>
    const float HeadShare = 0.7f;

    /// <summary>How soon it has got there.</summary>
    const float HeadRate = 5f;

    /// <summary>Degrees.</summary>
    const float FarthestLook = 110f;

    /// <summary>A sole is down below this height, and has been up above that one; metres over where it stands.</summary>
    const float SoleDown = 0.03f,
        SoleUp = 0.06f;

    [Runtime]
    readonly float[] stances = [1f, 0f, 0f, 0f, 0f, 0f];

    [Runtime]
    Vector3 shownMovement,
        velocityBefore,
        lean;

    /// <summary>Where the head points, in degrees from the body's heading and up.</summary>
    [Runtime]
    float lookAside,
        lookUp,
        lookShare;

    [Runtime]
    readonly bool[] isFootUp = new bool[2];

    [Runtime]
    readonly Transform?[] feet = new Transform?[2];

    [Runtime]
    readonly float[] ankles = new float[2];

    [Runtime]
    Skeleton? feetOf;

    void UpdateAnimator()
    {
        ShowGoing();
        ShowHands();
        animator.SetFloat(MotionNames.Speed, Speed);
        animator.SetBool(MotionNames.IsDead, !IsAlive);
        animator.SetBool(MotionNames.IsGrounded, IsGrounded);
        animator.SetBool(MotionNames.IsFalling, IsFalling);
        animator.SetFloat(MotionNames.CrouchToStand, crouchToStand);
        animator.SetFloat(MotionNames.CoverDirection, cover.In ? cover.Direction : 0f);
        animator.SetFloat(MotionNames.CoverHeight, cover.IsTall ? 1f : 0f);
        animator.SetBool(MotionNames.IsInTallCoverBack, cover.IsTall && !IsAimingOut && !currentMovement.IsMoving);
        if (IsGrounded && !cover.In && !IsClimbing && IsAlive)
            ListenForSteps();
    }

    void ShowGoing()
    {
        var local = Vector3.Transform(planarVelocity, Quaternion.Inverse(Transform.Rotation));
        var damp = local.Length() > shownMovement.Length() ? AccelerationDamp : DeccelerationDamp;
        Util.Lerp(ref shownMovement, local, LegRate * damp);
        animator.SetFloat(MotionNames.MovementX, shownMovement.X);
        animator.SetFloat(MotionNames.MovementZ, shownMovement.Z);
        Lean();
        if (IsActingHere)
            animator.SetFloat(
                MotionNames.MovementSpeed,
                currentMovement.IsMoving && currentMovement.Magnitude > 0.5f ? currentMovement.Magnitude : 0f
            );
        animator.SetFloat(MotionNames.Rotation, turningSpeed);
    }

    /// <summary>A body has weight: it leans ahead to set out, back to stop, and into a bend.</summary>
    void Lean()
    {
        if (Time.Delta <= 0f)
            return;
        var push = IsGrounded && !IsClimbing ? (planarVelocity - velocityBefore) * (Leaning / Time.Delta) : default;
        velocityBefore = planarVelocity;
        if (push.Length() > MostLeaning)
            push *= MostLeaning / push.Length();
        Util.Lerp(ref lean, push, LeanRate);
        var local = Vector3.Transform(lean, Quaternion.Inverse(Transform.Rotation));
        animator.SetFloat(MotionNames.LeanX, local.X);
        animator.SetFloat(MotionNames.LeanZ, local.Z);
    }

    void ShowHands()
    {
        var weapon = ActiveWeapon;
        var (gun, melee, tool) = (weapon.Gun, weapon.RightMelee ?? weapon.LeftMelee, weapon.ToolType);
        if (IsActingHere)
        {
            animator.SetInteger(MotionNames.GunType, gun ? (int)gun.Type : -1);
            animator.SetInteger(MotionNames.MeleeType, melee ? (int)melee.Type : -1);
        }
        animator.SetBool(MotionNames.IsTool, tool != ToolType.none);
        animator.SetInteger(MotionNames.Tool, (int)tool);
        animator.SetBool(MotionNames.IsWeaponReady, IsWeaponReady);
        var stance =
            gun ? 1 + Math.Min((int)gun.Type, 3)
            : melee ? 5
            : 0;
        animator.SetInteger(MotionNames.BodyValue, stance);
        for (var i = 0; i < stances.Length; i++)
        {
            Util.Lerp(ref stances[i], i == stance ? 1f : 0f, StanceRate);
            animator.SetFloat(MotionNames.BodyValues[i], stances[i]);
        }

        animator.SetFloat(MotionNames.IdleToAim, idleToAim);
        var way = aimTarget - AccurateAimOrigin;
        var up = Math.Clamp(AngleUp(way) - (IsStriking ? verticalMeleeAngle : 0f), -AimSettings.MaxAimAngle, AimSettings.MaxAimAngle);
        animator.SetFloat(MotionNames.AimUp, up);
        animator.SetFloat(MotionNames.AimAside, Util.AngleBetween(heading, Util.HorizontalAngle(way)));
        animator.SetBool(MotionNames.IsUsingWeapon, ToolUse.IsUnderWay);
        animator.SetBool(MotionNames.IsAlternateUse, isAlternateUse);
        animator.SetBool(MotionNames.HasGrenade, hasTakenGrenade || isThrowing);
        animator.SetBool(MotionNames.IsThrowingLeft, isThrowing ? isThrowingLeft : IsThrowingLeft);
        animator.SetFloat(MotionNames.ThrowAngle, AngleUp(throwVelocity));
        animator.SetBool(MotionNames.IsBlocking, isBlocking);
    }

    /// <summary>Degrees above the horizon.</summary>
    static float AngleUp(Vector3 way) => MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()) * (180f / MathF.PI);

    /// <summary>Eyes go where it looks, unless there is nothing to see.</summary>
    public void SetGoals(Animator animator)
    {
        if (!started)
            return;
        var (eyes, target) = (Top, isAimWished ? aimTarget : headTarget);
        var aside = Util.AngleBetween(heading, Util.HorizontalAngle(target - eyes));
        // What lies behind it isn't looked at: the head would have to turn the long way round.
        var looks = IsAlive && IK.Enabled && !isGetInCar && !IsClimbing && !IsRolling && MathF.Abs(aside) < FarthestLook;
        Util.Lerp(ref lookAside, looks ? aside : 0f, HeadRate);
        Util.Lerp(ref lookUp, looks ? AngleUp(target - eyes) : 0f, HeadRate);
        Util.Lerp(ref lookShare, looks ? HeadShare : 0f, HeadRate);
        var way = Util.HorizontalVector(heading + lookAside) + new Vector3(0f, MathF.Tan(lookUp * (MathF.PI / 180f)), 0f);
        animator.SetLookAt(eyes + way * FarAhead, lookShare);
    }

    /// <summary>Getting into a car and out of it the motions carry the body, on all screens alike.</summary>
    public void MoveRoot(Animator animator)
    {
        if (!isGetInCar)
            return;
        Transform.SetPositionAndRotation(
            Transform.Position + animator.DeltaPosition,
            Quaternion.Normalize(Transform.Rotation * animator.DeltaRotation)
        );
    }

    // ---- Steps, as they are seen ----

    void ListenForSteps()
    {
        if (animator.Avatar.Alive() is not { } avatar)
            return;
        if (!ReferenceEquals(feetOf, avatar))
            FindFeet(avatar);
        for (var i = 0; i < feet.Length; i++)
        {
            if (feet[i] is not { } foot)
                continue;
            var height = foot.Position.Y - Transform.Position.Y - ankles[i];
            if (height > SoleUp)
                isFootUp[i] = true;
            if (!isFootUp[i] || height > SoleDown)
                continue;
            isFootUp[i] = false;
            if (!currentMovement.IsMoving && planarVelocity.LengthSquared() < 0.25f)
                continue;
            foreach (var listener in physicsListeners)
                listener.OnFootstep(foot.Position with { Y = Transform.Position.Y });
            Stepped.Invoke();
        }
    }

    void FindFeet(Skeleton avatar)
    {
        feetOf = avatar;
        for (var i = 0; i < feet.Length; i++)
        {
            var bone = i == 0 ? "LeftFoot" : "RightFoot";
            feet[i] = avatar.Find(bone);
            ankles[i] = avatar.Shape.IndexOf(bone) is >= 0 and var index ? avatar.Shape.Places[index].Y : 0f;
        }
    }
}
