namespace ZarnCharacter;

/// <summary>The whole state carries the body up or over.</summary>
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
