namespace ZarnWorld;

/// <summary>
/// Brings the left hand the last centimetres to its place on the weapon in the right one, also while two motions flow into each other.
/// </summary>
public sealed class LeftHandOnWeapon : Component, IGoalSetter
{
    [Runtime] WeaponModel? held;
    [Runtime] bool isOn;

    /// <summary>What the right hand holds now; null for nothing that needs two.</summary>
    public WeaponModel? Held { get => held.Alive(); set => held = value; }

    public void SetGoals(Animator animator)
    {
        var place = Held?.LeftHand;
        var weight = place ? animator.GetFloat(HumanMotions.LeftOnWeapon) : 0f;
        // Somebody else may hold a goal for this hand, such as a wheel.
        if (weight <= 0f && !isOn) return;
        isOn = weight > 0f;
        animator.SetGoalPosition(Limb.LeftHand, isOn ? place!.Position : default, weight);
        animator.SetGoalRotation(Limb.LeftHand, isOn ? place!.Rotation : default, weight);
    }
}
