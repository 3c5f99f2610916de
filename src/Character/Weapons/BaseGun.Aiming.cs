using System.Numerics;

namespace ZarnCharacter;

/// <remarks>Where bullets go, and what they hit.</remarks>
public abstract partial class BaseGun
{
    [Runtime]
    bool hasCustomRay;

    [Runtime]
    Vector3 customOrigin;

    [Runtime]
    Vector3 customTarget;

    /// <summary>Start of the line of fire: the muzzle, unless <see cref="SetupRaycastThisFrame"/> has replaced it.</summary>
    public Vector3 Origin => hasCustomRay ? customOrigin : (Aim.Alive() ?? Transform).Position;

    /// <summary>Point that the gun should hit.</summary>
    public Vector3 RaycastTarget
    {
        get
        {
            if (hasCustomRay)
                return customTarget;
            return Character ? Character.AimTarget : Origin + (Aim.Alive() ?? Transform).Forward * Distance;
        }
    }

    public Vector3 Direction => DirectionFrom(Origin);

    /// <summary>Replaces the line of fire for this frame.</summary>
    public void SetupRaycastThisFrame(Vector3 origin, Vector3 target)
    {
        hasCustomRay = true;
        customOrigin = origin;
        customTarget = target;
    }

    /// <summary>Returns what a shot without spread would hit now, or null if nothing is within range.</summary>
    public SceneObject? FindCurrentAimedTarget() => Trace(Direction, out var shotHit) ? shotHit.Object : null;

    /// <summary>Like <see cref="FindCurrentAimedTarget"/>, but returns only targets that can be hurt.</summary>
    public SceneObject? FindCurrentAimedHealthTarget() =>
        FindCurrentAimedTarget() is { } target && CharacterHealth.Of(target) is { } health ? health.SceneObject : null;

    /// <summary>Returns the point at which the bullet would end.</summary>
    public Vector3 FindCurrentAimedPoint() => Trace(Direction, out var shotHit) ? shotHit.Point : Origin + Direction * Distance;

    bool IsFriendInLineOfFire() =>
        hasFireCondition
        && Trace(Direction, out var shotHit)
        && shotHit.Object.GetComponentInParent<BaseActor>() is { IsAlive: true } actor
        && actor.Side == fireConditionSide;

    /// <summary>
    /// Returns the direction from the muzzle to the target, or from the holder's chest if the target is closer than the muzzle.
    /// </summary>
    Vector3 DirectionFrom(Vector3 muzzle)
    {
        var direction = RaycastTarget - muzzle;
        if (Character)
        {
            var fromChest = RaycastTarget - Character.AccurateAimOrigin;
            if (Vector3.Dot(direction, fromChest) <= 0f)
                direction = fromChest;
        }
        return direction.LengthSquared() < 1e-8f ? Transform.Forward : Vector3.Normalize(direction);
    }

    /// <summary>
    /// Traces from the holder's chest to the muzzle, then onward. A ray from the muzzle alone would miss a target at arm's length, or a
    /// wall that the barrel is in.
    /// </summary>
    bool Trace(Vector3 direction, out ShotHit shotHit)
    {
        var (muzzle, shooter) = (Origin, isIgnoringSelf && Character ? Character.Transform : null);
        if (Character && !hasCustomRay)
        {
            var chest = Character.AccurateAimOrigin;
            var reach = Vector3.Distance(chest, muzzle);
            if (reach > 0.01f && LineOfFire.Trace(chest, muzzle - chest, reach, shooter, out shotHit))
                return true;
        }
        return LineOfFire.Trace(muzzle, direction, Distance, shooter, out shotHit);
    }

    /// <summary>Fires one bullet.</summary>
    bool Fire(bool consume)
    {
        var direction = AddSpread(Direction);
        if (Character)
            Character.KeepAiming();
        if (consume)
            Consume();
        var muzzle = Origin;
        var hasHit = Trace(direction, out var shotHit);
        var end = hasHit ? shotHit.Point : muzzle + direction * Distance;
        var damage = Damage * (Character ? Character.DamageMultiplier : 1f);
        var hit = new Hit(
            end,
            -direction,
            damage,
            Character ? Character.SceneObject : null,
            hasHit ? shotHit.Object : null,
            TypeOfHit,
            DamageResponseWaitTime
        );
        if (!Bullet)
            Land(hit);
        else
            Launch(Bullet, muzzle, end, hit, hasHit ? shotHit.Normal : default);
        return true;
    }

    HitType TypeOfHit => Type is WeaponType.Rifle or WeaponType.Shotgun or WeaponType.Sniper ? (HitType)Type : HitType.Pistol;

    Vector3 AddSpread(Vector3 direction)
    {
        var error = Error * errorMultiplier + additionalError;
        if (error > 0f)
            direction = Rotate(direction, Random(-error / 2f, error / 2f), Random(-error / 2f, error / 2f));
        if (!Character)
            return direction;
        var offset = new Vector2(Random(-1f, 1f), Random(-1f, 1f));
        if (offset.LengthSquared() > 1f)
            offset = Vector2.Normalize(offset);
        var bloom = Recoil.BaseBloom + (Recoil.MaxBloom - Recoil.BaseBloom) * Character.Bloom;
        var radius = Random(0f, bloom);
        return Rotate(direction, offset.X * radius, offset.Y * radius);
    }

    static float Random(float from, float to) => from + (to - from) * Game.Random.NextSingle();

    /// <param name="up">Angle about the horizontal axis across the direction, in degrees.</param>
    /// <param name="aside">Angle about the vertical axis, in degrees.</param>
    static Vector3 Rotate(Vector3 direction, float up, float aside)
    {
        var isSteep = MathF.Abs(direction.Y) > 0.99f;
        var (upright, across) = isSteep
            ? (Vector3.UnitZ, Vector3.UnitX)
            : (Vector3.UnitY, Vector3.Normalize(Vector3.Cross(Vector3.UnitY, direction)));
        return Vector3.Transform(
            direction,
            Quaternion.CreateFromAxisAngle(upright, aside * (MathF.PI / 180f))
                * Quaternion.CreateFromAxisAngle(across, up * (MathF.PI / 180f))
        );
    }

    void Launch(SceneObject template, Vector3 muzzle, Vector3 end, Hit hit, Vector3 surface)
    {
        var bullet = EffectPool.Take(template, muzzle, Rotations.Look(end - muzzle));
        if (Character && Character.isPlayer && Name != "Rifle" && IsControlledHere)
            ShootShake.Invoke();
        if (bullet.GetComponent<Projectile>() is { } projectile)
            projectile.Fly(this, end - muzzle, hit, surface);
        else
            Land(hit);
    }

    /// <summary>Delivers a hit to its target, and reports it if the target can be hurt.</summary>
    internal void Land(Hit hit)
    {
        if (!hit.Target)
            return;
        hit.SendTo(hit.Target);
        if (CharacterHealth.Of(hit.Target) is null)
            return;
        SuccessfulyHit.Invoke(hit);
    }
}
