namespace ZarnCharacter;

/// <summary>Sits on a state of somebody's motions and tells his motor when its moments come.</summary>
public abstract class CharacterMarker : StateMarker
{
    protected static CharacterMotor? MotorOf(Animator animator) => CharacterMotor.Of(animator);
}
