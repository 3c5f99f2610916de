namespace ZarnCharacter;

/// <summary>An item in the hand that is neither a gun nor a melee weapon. Each has a normal and an alternate use.</summary>
public class Tool : Component
{
    /// <summary>Whether the arm goes up for the normal use.</summary>
    public bool HasAiming;

    /// <summary>Whether the arm goes up for the alternate use.</summary>
    public bool HasAlternateAiming;

    /// <summary>Whether the normal use lasts for as long as it is requested.</summary>
    public bool IsContinuous;

    /// <summary>Whether the alternate use lasts for as long as it is requested.</summary>
    public bool IsAlternateContinuous;

    /// <summary>Called in each frame of a use.</summary>
    public virtual void ContinuousUse(CharacterMotor motor, bool isAlternate) { }

    /// <summary>Called once per use, at the moment that the animation shows.</summary>
    public virtual void Use(CharacterMotor motor, bool isAlternate) { }
}
