namespace ZarnCharacter;

/// <summary>Items in a character's hands, and their holsters.</summary>
public record struct WeaponDescription
{
    public SceneObject? RightItem;
    public SceneObject? LeftItem;

    /// <summary>Shown while the right item isn't in the hand.</summary>
    public SceneObject? RightHolster;

    /// <summary>Shown while the left item isn't in the hand.</summary>
    public SceneObject? LeftHolster;

    public SceneObject? Shield;

    /// <summary>Whether the character takes the next weapon without putting this one away first.</summary>
    public bool PreferSwapping;

    /// <summary>Whether the holder can't run or roll.</summary>
    public bool IsHeavy;

    public bool PreventCovers;
    public bool PreventClimbing;

    /// <summary>Whether the arms stay up even in front of a wall.</summary>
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

    /// <summary>Whether the same items are in the same hands.</summary>
    public readonly bool IsTheSame(WeaponDescription other) =>
        RightItem == other.RightItem && LeftItem == other.LeftItem && Shield == other.Shield;

    static T? On<T>(SceneObject? item)
        where T : class => item ? item.GetComponent<T>() : null;
}
