namespace ZarnCharacter;

/// <summary>Moves the character up or over an obstacle during the whole state.</summary>
public sealed class ClimbAnimation : CharacterMarker
{
    public override void OnEntered(Animator animator) => MotorOf(animator)?.InputClimbStart();

    public override void OnUpdated(Animator animator, float share)
    {
        if (MotorOf(animator) is { Climbing.IsShown: true } motor)
            motor.InputMidClimb(share);
    }

    public override void OnLeft(Animator animator)
    {
        if (MotorOf(animator) is { Climbing.IsShown: true } motor)
            motor.InputEndClimb();
    }
}
