namespace ZarnCharacter;

/// <summary>A melee weapon, or a fist. The motor tells it about each phase of an attack.</summary>
public abstract class BaseMelee : Component
{
    public WeaponType Type = WeaponType.Fist;

    /// <summary>Holder of the weapon.</summary>
    [Runtime]
    public CharacterMotor? Character;

    /// <summary>Returns whether an attack may begin now.</summary>
    public abstract bool Request();

    public abstract void Begin();
    public abstract void End();

    /// <summary>Starts to hit whatever the weapon touches.</summary>
    public abstract void BeginScan();

    public abstract void EndScan();

    /// <summary>Called at the height of the swing.</summary>
    public abstract void Moment();
}
