namespace ZarnCharacter;

/// <summary>A thing in the hand that is neither a gun nor made for blows. Each has a normal and another use.</summary>
public class Tool : Component
{
    /// <summary>The arm goes up for it.</summary>
    public bool HasAiming,
        HasAlternateAiming;

    /// <summary>Goes on while it is wished.</summary>
    public bool IsContinuous,
        IsAlternateContinuous;

    /// <summary>In each frame of a use.</summary>
    public virtual void ContinuousUse(CharacterMotor motor, bool isAlternate) { }

    /// <summary>Once, at the moment that the motion shows.</summary>
    public virtual void Use(CharacterMotor motor, bool isAlternate) { }
}
