namespace ZarnStudios;

/// <summary>
/// A place of the weapons' row. By touch it takes that weapon into the hand, or holds a grenade until the finger lets go.
/// </summary>
public sealed class WeaponSlot : Component, IPressable
{
    /// <summary>The place in the player's list; -1 is a grenade.</summary>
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
            (motor.Weapon, motor.IsEquipped) = (motor.Weapons[Place], true);
    }

    public void OnReleased(Pointer pointer) => Hold(false);

    protected override void OnDisabled() => Hold(false);

    /// <summary>Other devices have their keys: there nothing may lie in the way of a shot.</summary>
    protected override void OnFrame() => Face.CatchesPointer = Rigwork.Base.ToolkitBehaviour.Settings.useMobileInputs;

    static void Hold(bool on)
    {
        if (Characters.MainPlayer.Object.Alive()?.GetComponent<MobileController>() is { Enabled: true } pads)
            pads.HoldsGrenade = on;
    }
}
