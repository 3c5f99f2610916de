namespace ZarnCharacter;

/// <summary>Something to strike with, a fist among them. The motor tells it how each strike goes.</summary>
public abstract class BaseMelee : Component
{
    public WeaponType Type = WeaponType.Fist;

    /// <summary>Who holds it.</summary>
    [Runtime]
    public CharacterMotor? Character;

    /// <summary>A strike may begin now.</summary>
    public abstract bool Request();
    public abstract void Begin();
    public abstract void End();

    /// <summary>From here on it hits what it touches.</summary>
    public abstract void BeginScan();
    public abstract void EndScan();

    /// <summary>The height of the swing.</summary>
    public abstract void Moment();
}
