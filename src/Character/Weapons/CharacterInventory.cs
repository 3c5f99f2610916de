namespace ZarnCharacter;

/// <summary>All weapons that a character carries. Those that aren't in its hands are in their holsters.</summary>
[CallOrder(-5)]
public sealed class CharacterInventory : Component
{
    public WeaponDescription[] Weapons = [];

    protected override void OnCreated()
    {
        var motor = GetComponent<CharacterMotor>();
        foreach (var weapon in Weapons)
            if (!motor || !motor.IsEquipped || !weapon.IsTheSame(motor.Weapon))
                CharacterMotor.Show(weapon, isInHands: false);
        if (motor && motor.Weapons.Length == 0)
            motor.Weapons = Weapons;
    }
}
