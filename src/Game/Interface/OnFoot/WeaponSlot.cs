namespace ZarnStudios;

/// <summary>A slot in the row of weapons. Touching it equips the weapon, or holds a grenade until the finger is lifted.</summary>
public sealed class WeaponSlot : Component, IPressable
{
    /// <summary>Index in the player's list of weapons, or -1 for a grenade.</summary>
    public int Place = -1;

    [Authored]
    public Image Face = null!;

    public void OnPressed(Pointer pointer)
    {
        if (Characters.MainPlayer.Motor is not { IsDestroyed: false, IsAlive: true } motor)
            return;
        if (Place < 0)
            Hold(true);
        else if (Place < motor.Weapons.Length)
        {
            motor.Weapon = motor.Weapons[Place];
            motor.IsEquipped = true;
        }
    }

    public void OnReleased(Pointer pointer) => Hold(false);

    protected override void OnDisabled() => Hold(false);

    /// <summary>Other devices have keys for the weapons, so the slot must not catch a click that is meant as a shot.</summary>
    protected override void OnFrame() => Face.CatchesPointer = Rigwork.Base.ToolkitBehaviour.Settings.useMobileInputs;

    static void Hold(bool on)
    {
        if (Characters.MainPlayer.Object.Alive()?.GetComponent<MobileController>() is { Enabled: true } pads)
            pads.HoldsGrenade = on;
    }
}
