namespace ZarnCharacter;

/// <summary>What somebody holds in his hands, and where it hangs while he doesn't.</summary>
public record struct WeaponDescription
{
    public SceneObject? RightItem,
        LeftItem;

    /// <summary>Seen while the item isn't in the hand.</summary>
    public SceneObject? RightHolster,
        LeftHolster;
    public SceneObject? Shield;

    /// <summary>Hands over from one weapon to the next without putting the first away.</summary>
    public bool PreferSwapping;

    /// <summary>Its holder can't run or roll.</summary>
    public bool IsHeavy;
    public bool PreventCovers,
        PreventClimbing;

    /// <summary>The arms stay up also before a wall.</summary>
    public bool PreventArmLowering;
    public WeaponAiming Aiming;

    /// <summary>Empty hands.</summary>
    public static WeaponDescription Default => default;

    public readonly bool IsNull => !RightItem;
    public readonly BaseGun? Gun => On<BaseGun>(RightItem);
    public readonly BaseMelee? RightMelee => On<BaseMelee>(RightItem);
    public readonly BaseMelee? LeftMelee => On<BaseMelee>(LeftItem);
    public readonly bool HasMelee => RightMelee is not null || LeftMelee is not null;
    public readonly Tool? Tool => On<Tool>(RightItem);
    public readonly Phone? Phone => On<Phone>(RightItem);
    public readonly Radio? Radio => On<Radio>(RightItem);
    public readonly Flashlight? Flashlight => On<Flashlight>(RightItem);
    public readonly ToolType ToolType =>
        Tool switch
        {
            ZarnCharacter.Radio => ToolType.radio,
            ZarnCharacter.Phone => ToolType.phone,
            ZarnCharacter.Flashlight => ToolType.flashlight,
            _ => ToolType.none,
        };

    /// <summary>The same things in the same hands.</summary>
    public readonly bool IsTheSame(WeaponDescription other) =>
        RightItem == other.RightItem && LeftItem == other.LeftItem && Shield == other.Shield;

    static T? On<T>(SceneObject? item)
        where T : class => item ? item.GetComponent<T>() : null;
}
