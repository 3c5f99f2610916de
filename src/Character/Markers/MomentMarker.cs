namespace ZarnCharacter;

/// <summary>Notifies the motor once, at a given moment of an animation state, or when the state ends if that is earlier.</summary>
/// <param name="moment">Normalized time of the moment, 0 to 1.</param>
public abstract class MomentMarker(float moment) : CharacterMarker
{
    /// <summary>
    /// The action that the state shows. The moment is skipped if the motor has begun the action again since the state was entered.
    /// </summary>
    private protected abstract TimedAction ActionOf(CharacterMotor motor);

    private protected abstract void Trigger(CharacterMotor motor);

    public override void OnEntered(Animator animator)
    {
        if (MotorOf(animator) is { } motor)
            ActionOf(motor).Show();
    }

    public override void OnUpdated(Animator animator, float share)
    {
        if (share >= moment)
            TriggerOnce(animator);
    }

    public override void OnLeft(Animator animator) => TriggerOnce(animator);

    void TriggerOnce(Animator animator)
    {
        if (MotorOf(animator) is { } motor && ActionOf(motor).IsShown)
            Trigger(motor);
    }
}
