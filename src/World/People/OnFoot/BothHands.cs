namespace ZarnWorld;

/// <summary>Tells the left hand which item the right one holds.</summary>
[CallOrder(5)]
sealed class BothHands : Component
{
    [Runtime]
    SceneObject? held;

    [Runtime]
    CharacterMotor? motor;

    [Runtime]
    LeftHandOnWeapon? hand;

    protected override void OnStart() => (motor, hand) = (GetComponent<CharacterMotor>(), GetComponent<LeftHandOnWeapon>());

    protected override void OnLateFrame()
    {
        var now = motor.Alive()?.EquippedWeapon.RightItem;
        if (ReferenceEquals(now, held))
            return;
        held = now;
        if (hand)
            hand.Held = now.Alive()?.GetComponent<WeaponModel>();
    }
}
