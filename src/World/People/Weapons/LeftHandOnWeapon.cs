namespace ZarnWorld;

/// <summary>
/// Moves the left hand the last centimeters to its place on the weapon in the right hand, also during transitions between animations.
/// </summary>
public sealed class LeftHandOnWeapon : Component, IGoalSetter
{
    /// <summary>Time that the hand takes to grip the weapon, in seconds.</summary>
    const float TakingHold = 0.35f;

    /// <summary>Time that the hand takes to let go, in seconds.</summary>
    const float LettingGo = 0.12f;

    [Runtime]
    WeaponModel? held;

    /// <summary>The item in the right hand, or null if it's empty.</summary>
    public WeaponModel? Held
    {
        get => held.Alive();
        set => held = value;
    }

    /// <summary>0 while the hand is elsewhere, 1 while it's on the weapon.</summary>
    [Runtime]
    public float Weight { get; private set; }

    public void SetGoals(Animator animator)
    {
        var grip = Held?.LeftHand;
        var wanted = grip ? animator.GetFloat(HumanMotions.LeftOnWeapon) : 0f;
        // Leave the hand alone: another component may have set its goal, such as a grip on the steering wheel.
        if (wanted <= 0f && Weight <= 0f)
            return;
        Weight = grip ? Math.Clamp(wanted, Weight - Time.Delta / LettingGo, Weight + Time.Delta / TakingHold) : 0f;
        animator.SetGoalPosition(Limb.LeftHand, grip ? grip.Position : default, Weight);
        animator.SetGoalRotation(Limb.LeftHand, grip ? grip.Rotation : default, Weight);
    }
}
