using System.Numerics;

namespace ZarnCharacter.Graph;

public sealed partial class State
{
    /// <summary>
    /// If the target has disappeared in the open, the character aims this many meters past its last known position, because it has probably
    /// moved on.
    /// </summary>
    const float LeadDistance = 4f;

    /// <summary>Height to aim at with a gun, as a share of the target's height.</summary>
    const float GunHeight = 0.75f;

    /// <summary>Height to aim at without a gun, as a share of the target's height.</summary>
    const float MeleeHeight = 0.5f;

    /// <summary>Height to aim at on a target that isn't an actor, in meters.</summary>
    const float ObjectHeight = 1.5f;

    public Value GetBuiltin(BuiltinValue value) =>
        value switch
        {
            BuiltinValue.Self => new(Object),
            BuiltinValue.SelfPosition => new(Position),
            BuiltinValue.AliveTime => new(TimeAlive),
            BuiltinValue.ViewDistance => new(ViewDistance),
            BuiltinValue.FieldOfView => new(FieldOfView),
            BuiltinValue.Target => new(Target),
            BuiltinValue.TargetPosition => new(TargetPosition),
            BuiltinValue.AimTarget => new(GetAimTarget()),
            BuiltinValue.IsTargetVisible => new((bool)Target && IsTargetVisible),
            BuiltinValue.HasTarget => new((bool)Target),
            BuiltinValue.HasNoTarget => new(!Target),
            BuiltinValue.TargetInvisibleTime => new(TargetInvisibleTime),
            BuiltinValue.TargetVisibleTime => new(TargetVisibleTime),
            BuiltinValue.HealthFraction => new(Actor?.HealthFraction ?? 0f),
            BuiltinValue.IsArmed => new(Actor is { IsArmed: true }),
            BuiltinValue.EquipppedWeaponType => new(Gun?.Type ?? WeaponType.Fist),
            BuiltinValue.TotalBulletsLeft => new((float)(Gun?.TotalBulletsLeft ?? 0)),
            BuiltinValue.LoadedBulletsLeft => new((float)(Gun?.LoadedBulletsLeft ?? 0)),
            BuiltinValue.IsAlive => new(Actor is { IsAlive: true }),
            BuiltinValue.HasMelee => new(Actor is { Weapon.HasMelee: true }),
            BuiltinValue.IsInCover => new(Actor is { Cover: not null }),
            _ => default,
        };

    public static ValueType GetBuiltinValueType(BuiltinValue value) =>
        value switch
        {
            BuiltinValue.Self or BuiltinValue.Target => ValueType.SceneObject,
            BuiltinValue.SelfPosition or BuiltinValue.TargetPosition or BuiltinValue.AimTarget => ValueType.Vector3,
            BuiltinValue.IsTargetVisible
            or BuiltinValue.HasTarget
            or BuiltinValue.HasNoTarget
            or BuiltinValue.IsArmed
            or BuiltinValue.IsAlive
            or BuiltinValue.HasMelee
            or BuiltinValue.IsInCover => ValueType.Boolean,
            BuiltinValue.EquipppedWeaponType => ValueType.Weapon,
            _ => Enum.IsDefined(value) ? ValueType.Float : ValueType.Unknown,
        };

    BaseGun? Gun => Actor?.Weapon.Gun.Alive();

    Vector3 GetAimTarget()
    {
        var point = TargetPosition;
        if (!IsTargetVisible && !WasTargetLastSeenNearCover && Actor is { } searcher)
            point += searcher.Transform.Forward * LeadDistance;
        if (!TargetActor)
            return point + new Vector3(0f, ObjectHeight, 0f);
        // If the target's cover is in the way, aim at where the target appears when it stands up.
        var top =
            TargetActor.Cover is { } cover && !cover.IsInFront(Position)
                ? TargetActor.RelativeStandingTopPosition
                : TargetActor.RelativeTopPosition;
        return point + top * (Actor is not null && Gun is null ? MeleeHeight : GunHeight);
    }
}
