using System.Numerics;

namespace ZarnCharacter;

/// <remarks>Tells the animator what to show.</remarks>
public sealed partial class CharacterMotor : IGoalSetter, IRootMover
{
    const float StanceRate = 8f;
    const float LegRate = 8f;

    /// <summary>Lean in degrees per m/s² of acceleration.</summary>
    const float LeanPerAcceleration = 0.7f;

    /// <summary>Maximum lean, in degrees.</summary>
    const float MaxLean = 15f;

    const float LeanRate = 10f;

    /// <summary>Weight of the head's turn toward its target.</summary>
    const float HeadShare = 0.7f;

    const float HeadRate = 5f;

    /// <summary>Angle to the side, in degrees, beyond which the head doesn't follow its target.</summary>
    const float MaxLookAngle = 110f;

    /// <summary>Height of a sole above its resting height, in meters, below which the foot is down.</summary>
    const float SoleDown = 0.03f;

    /// <summary>Height of a sole above its resting height, in meters, above which the foot is up.</summary>
    const float SoleUp = 0.06f;

    [Runtime]
    readonly float[] stances = [1f, 0f, 0f, 0f, 0f, 0f];

    [Runtime]
    Vector3 shownMovement;

    [Runtime]
    Vector3 velocityBefore;

    [Runtime]
    Vector3 lean;

    /// <summary>Direction of the head, in degrees from the body's heading.</summary>
    [Runtime]
    float lookAside;

    /// <summary>Elevation of the head, in degrees.</summary>
    [Runtime]
    float lookUp;

    [Runtime]
    float lookShare;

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
        ShowMovement();
        ShowHands();
        animator.SetFloat(MotionNames.Speed, Speed);
        if (!IsAlive && !animator.GetBool(MotionNames.IsDead))
            ChooseFall();
        animator.SetBool(MotionNames.IsDead, !IsAlive);
        animator.SetBool(MotionNames.IsGrounded, IsGrounded);
        animator.SetBool(MotionNames.IsFalling, IsFalling);
        animator.SetFloat(MotionNames.CrouchToStand, crouchToStand);
        animator.SetFloat(MotionNames.CoverDirection, cover.In ? cover.Direction : 0f);
        animator.SetFloat(MotionNames.CoverHeight, cover.IsTall ? 1f : 0f);
        animator.SetBool(MotionNames.IsInTallCoverBack, cover.IsTall && !IsAimingOut && !currentMovement.IsMoving);
        if (IsGrounded && !cover.In && !IsClimbing && IsAlive)
            DetectFootsteps();
    }

    void ShowMovement()
    {
        var local = Vector3.Transform(planarVelocity, Quaternion.Inverse(Transform.Rotation));
        var damp = local.Length() > shownMovement.Length() ? AccelerationDamp : DeccelerationDamp;
        Util.Lerp(ref shownMovement, local, LegRate * damp);
        animator.SetFloat(MotionNames.MovementX, shownMovement.X);
        animator.SetFloat(MotionNames.MovementZ, shownMovement.Z);
        Lean();
        if (IsControlledHere)
            animator.SetFloat(
                MotionNames.MovementSpeed,
                currentMovement.IsMoving && currentMovement.Magnitude > 0.5f ? currentMovement.Magnitude : 0f
            );
        animator.SetFloat(MotionNames.Rotation, turningSpeed);
    }

    /// <summary>Leans the body into its acceleration: forward to start, back to stop, and into turns.</summary>
    void Lean()
    {
        if (Time.Delta <= 0f)
            return;
        var push = IsGrounded && !IsClimbing ? (planarVelocity - velocityBefore) * (LeanPerAcceleration / Time.Delta) : default;
        velocityBefore = planarVelocity;
        if (push.Length() > MaxLean)
            push *= MaxLean / push.Length();
        Util.Lerp(ref lean, push, LeanRate);
        var local = Vector3.Transform(lean, Quaternion.Inverse(Transform.Rotation));
        animator.SetFloat(MotionNames.LeanX, local.X);
        animator.SetFloat(MotionNames.LeanZ, local.Z);
    }

    void ShowHands()
    {
        var weapon = ActiveWeapon;
        var (gun, melee, tool) = (weapon.Gun, weapon.RightMelee ?? weapon.LeftMelee, weapon.ToolType);
        if (IsControlledHere)
        {
            animator.SetInteger(MotionNames.GunType, gun ? (int)gun.Type : -1);
            animator.SetInteger(MotionNames.MeleeType, melee ? (int)melee.Type : -1);
        }
        animator.SetBool(MotionNames.IsTool, tool != ToolType.none);
        animator.SetInteger(MotionNames.Tool, (int)tool);
        animator.SetBool(MotionNames.IsWeaponReady, IsWeaponReady);
        int stance;
        if (gun)
            stance = 1 + Math.Min((int)gun.Type, 3);
        else
            stance = melee ? 5 : 0;
        animator.SetInteger(MotionNames.BodyValue, stance);
        for (var i = 0; i < stances.Length; i++)
        {
            Util.Lerp(ref stances[i], i == stance ? 1f : 0f, StanceRate);
            animator.SetFloat(MotionNames.BodyValues[i], stances[i]);
        }

        animator.SetFloat(MotionNames.IdleToAim, idleToAim);
        var direction = aimTarget - AccurateAimOrigin;
        var up = Math.Clamp(AngleUp(direction) - (IsStriking ? verticalMeleeAngle : 0f), -AimSettings.MaxAimAngle, AimSettings.MaxAimAngle);
        animator.SetFloat(MotionNames.AimUp, up);
        animator.SetFloat(MotionNames.AimAside, Util.AngleBetween(heading, Util.HorizontalAngle(direction)));
        animator.SetBool(MotionNames.IsUsingWeapon, ToolUse.IsUnderWay);
        animator.SetBool(MotionNames.IsAlternateUse, isAlternateUse);
        animator.SetBool(MotionNames.HasGrenade, hasTakenGrenade || isThrowing);
        animator.SetBool(MotionNames.IsThrowingLeft, isThrowing ? isThrowingLeft : IsThrowingLeft);
        animator.SetFloat(MotionNames.ThrowAngle, AngleUp(throwVelocity));
        animator.SetBool(MotionNames.IsBlocking, isBlocking);
    }

    /// <summary>Angle above the horizon, in degrees.</summary>
    static float AngleUp(Vector3 direction) => MathF.Atan2(direction.Y, new Vector2(direction.X, direction.Z).Length()) * (180f / MathF.PI);

    /// <summary>Turns the head toward its target, unless that is behind the character.</summary>
    public void SetGoals(Animator animator)
    {
        if (!started)
            return;
        var (eyes, target) = (Top, isAimRequested ? aimTarget : headTarget);
        var aside = Util.AngleBetween(heading, Util.HorizontalAngle(target - eyes));
        // To look at a target behind it, the head would have to turn all the way around.
        var looks = IsAlive && IK.Enabled && !isGetInCar && !IsClimbing && !IsRolling && MathF.Abs(aside) < MaxLookAngle;
        Util.Lerp(ref lookAside, looks ? aside : 0f, HeadRate);
        Util.Lerp(ref lookUp, looks ? AngleUp(target - eyes) : 0f, HeadRate);
        Util.Lerp(ref lookShare, looks ? HeadShare : 0f, HeadRate);
        var direction = Util.HorizontalVector(heading + lookAside) + new Vector3(0f, MathF.Tan(lookUp * (MathF.PI / 180f)), 0f);
        animator.SetLookAt(eyes + direction * FarAhead, lookShare);
    }

    /// <summary>While the character gets into or out of a car, root motion moves the body identically on all machines.</summary>
    public void MoveRoot(Animator animator)
    {
        if (!isGetInCar)
            return;
        Transform.SetPositionAndRotation(
            Transform.Position + animator.DeltaPosition,
            Quaternion.Normalize(Transform.Rotation * animator.DeltaRotation)
        );
    }

    // ---- Footsteps, detected from the visible feet ----

    void DetectFootsteps()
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
