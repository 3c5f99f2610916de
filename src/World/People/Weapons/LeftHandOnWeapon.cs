namespace ZarnWorld;

/// <summary>
/// Brings the left hand the last centimetres to its place on the weapon in the right one, also while two motions flow into each other.
/// </summary>
public sealed class LeftHandOnWeapon : Component, IGoalSetter
{
    /// <summary>Seconds in which the hand takes hold, and lets go.</summary>
    const float TakingHold = 0.35f,
        LettingGo = 0.12f;

    [Runtime]
    WeaponModel? held;

    /// <summary>What the right hand holds now; null for nothing that needs two.</summary>
    public WeaponModel? Held
    {
        get => held.Alive();
        set => held = value;
    }

    /// <summary>0 elsewhere, 1 on the weapon.</summary>
    [Runtime]
    public float Weight { get; private set; }

    public void SetGoals(Animator animator)
    {
        var place = Held?.LeftHand;
        var wanted = place ? animator.GetFloat(HumanMotions.LeftOnWeapon) : 0f;
        // Somebody else may hold a goal for this hand, such as a wheel.
        if (wanted <= 0f && Weight <= 0f)
            return;
        Weight = place ? Math.Clamp(wanted, Weight - Time.Delta / LettingGo, Weight + Time.Delta / TakingHold) : 0f;
        animator.SetGoalPosition(Limb.LeftHand, place ? place.Position : default, Weight);
        animator.SetGoalRotation(Limb.LeftHand, place ? place.Rotation : default, Weight);
    }
}
