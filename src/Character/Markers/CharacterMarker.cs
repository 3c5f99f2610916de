namespace ZarnCharacter;

/// <summary>Notifies the character's motor of moments in the animation state that it is attached to.</summary>
public abstract class CharacterMarker : StateMarker
{
    protected static CharacterMotor? MotorOf(Animator animator) => CharacterMotor.Of(animator);
}
