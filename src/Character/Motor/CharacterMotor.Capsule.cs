using System.Numerics;

namespace ZarnCharacter;

/// <remarks>Crouching, and the height of the capsule.</remarks>
public sealed partial class CharacterMotor
{
    const float HeightRate = 10f;

    /// <summary>Smoothing rate of crouching and rising.</summary>
    const float CrouchRate = 6f;

    /// <summary>Share of the full height that counts as upright.</summary>
    const float Upright = 0.97f;

    [Runtime]
    float currentHeight;

    /// <summary>0 when crouched, 1 when upright.</summary>
    [Runtime]
    float crouchToStand = 1f;

    /// <summary>The capsule's original excluded layers while its collisions are off; null while it collides normally.</summary>
    [Runtime]
    int? excludedBefore;

    void DecideCrouch()
    {
        var ducksNearCover =
            inputs.CrouchesNearCover
            && !cover.In
            && !equippedWeapon.IsNull
            && IsGrounded
            && !isAimRequested
            && coverSearch.FindClosestCrouchPosition(CoverSettings.MinCrouchDistance, CoverSettings.MaxCrouchDistance, out _);
        var wants = inputs.Crouches && !cover.In || ducksNearCover || IsInLowCover && !IsAimingOut;
        // Stay crouched under a low ceiling.
        IsCrouching = IsGrounded && (wants || IsCrouching && !HasHeadroom());
    }

    bool HasHeadroom()
    {
        var from = Transform.Position + new Vector3(0f, currentHeight - capsule.Radius, 0f);
        return currentHeight >= defaultHeight * Upright
            || !Physics.SphereCast(from, capsule.Radius * ProbeShare, Vector3.UnitY, out _, defaultHeight - currentHeight, Carrying);
    }

    void UpdateCapsule()
    {
        if (capsule.IsTrigger == IsAlive)
            capsule.IsTrigger = !IsAlive;
        PassThroughAll(IsControlledHere && IsClimbing && IsPassingThrough);
        Util.Lerp(ref crouchToStand, IsCrouching ? 0f : 1f, CrouchRate);

        var target = TargetHeight();
        if (MathF.Abs(target - currentHeight) < 0.002f)
            return;
        Util.Lerp(ref currentHeight, target, HeightRate);
        if (MathF.Abs(target - currentHeight) < 0.002f)
            currentHeight = target;
        // Shrink the gap below the capsule if the character's height doesn't leave room for both.
        var low = MathF.Min(gap, MathF.Max(currentHeight - 2f * capsule.Radius, 0.05f));
        capsule.Height = currentHeight - low;
        capsule.Center = capsule.Center with { Y = (currentHeight + low) / 2f };
        foreach (var listener in heightListeners)
            listener.OnCurrentHeight(currentHeight);
        CurrentHeightChanged.Invoke(currentHeight);
    }

    /// <summary>Turns all collisions off, or restores the layers that were excluded before.</summary>
    void PassThroughAll(bool on)
    {
        if (on == (excludedBefore is not null))
            return;
        var before = excludedBefore;
        excludedBefore = on ? capsule.ExcludedLayers : null;
        capsule.ExcludedLayers = before ?? Layers.All;
    }

    float TargetHeight()
    {
        if (IsClimbing && climbShare < 0.5f)
            return isVaulting ? VaultSettings.CapsuleHeight : ClimbSettings.CapsuleHeight;
        if (isJumping && jumpTimer < JumpSettings.HeightDuration)
            return JumpSettings.CapsuleHeight;
        if (IsRolling)
            return RollSettings.CapsuleHeight;
        if (IsInLowCover)
        {
            if (IsAimingOut)
                return defaultHeight;
            return isAimRequested ? CoverSettings.LowAimCapsuleHeight : CoverSettings.LowCapsuleHeight;
        }
        return IsCrouching ? CrouchHeight : defaultHeight;
    }
}
