namespace ZarnCharacter;

public sealed class GrenadeAnimation : CharacterMarker
{
    public override void OnEntered(Animator animator) => Set(animator, true);

    public override void OnLeft(Animator animator) => Set(animator, false);

    static void Set(Animator animator, bool isOn)
    {
        if (MotorOf(animator) is { } motor)
            motor.internalIsGrenadeAnimation = isOn;
    }
}
