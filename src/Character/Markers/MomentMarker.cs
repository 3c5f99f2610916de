namespace ZarnCharacter;

/// <summary>One moment of a state that shows what the motor began. It comes also when the state is left before.</summary>
/// <param name="moment">Share of the state's round.</param>
public abstract class MomentMarker(float moment) : CharacterMarker
{
    /// <summary>What the state shows. A round that shows the one before it ends nothing.</summary>
    private protected abstract Deed DeedOf(CharacterMotor motor);
    private protected abstract void Come(CharacterMotor motor);

    public override void OnEntered(Animator animator)
    {
        if (MotorOf(animator) is { } motor)
            DeedOf(motor).Show();
    }

    public override void OnUpdated(Animator animator, float share)
    {
        if (share >= moment)
            ComeOnce(animator);
    }

    public override void OnLeft(Animator animator) => ComeOnce(animator);

    void ComeOnce(Animator animator)
    {
        if (MotorOf(animator) is { } motor && DeedOf(motor).IsShown)
            Come(motor);
    }
}
