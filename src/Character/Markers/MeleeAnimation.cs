namespace ZarnCharacter;

/// <summary>Defines when a strike can hit, and when the next one may follow.</summary>
/// <param name="limb">The limb that strikes.</param>
/// <param name="scanStart">Normalized time from which the strike can hit.</param>
/// <param name="scanEnd">Normalized time until which the strike can hit.</param>
/// <param name="enableCombo">Whether the next strike of a combo may interrupt this one.</param>
/// <param name="comboCheck">Normalized time from which the next strike of a combo may start.</param>
public sealed class MeleeAnimation(
    Limb limb = Limb.RightHand,
    float scanStart = 0f,
    float scanEnd = 1f,
    bool enableCombo = false,
    float comboCheck = 0.5f,
    float end = 0.9f,
    float moment = 0f
) : CharacterMarker
{
    static int lastId;

    /// <summary>ID of the strike, the same for all characters.</summary>
    public int Id { get; } = Interlocked.Increment(ref lastId);

    public override void OnEntered(Animator animator)
    {
        if (MotorOf(animator) is not { } motor)
            return;
        if (motor.IsWaitingForComboHit)
            motor.InputMeleeComboStart(Id);
        else
            motor.InputMeleeAttackStart(Id);
    }

    public override void OnUpdated(Animator animator, float share)
    {
        if (MotorOf(animator) is not { } motor)
            return;
        if (share >= scanStart && share <= scanEnd)
            motor.InputBeginMeleeScan(limb);
        if (share >= moment)
            motor.InputMeleeMoment(limb);
        if (share > scanEnd)
            motor.InputEndMeleeScan(limb);
        if (enableCombo && share >= comboCheck)
            motor.InputMeleeComboCheck();
        if (share >= end && motor.MeleeId == Id)
            motor.InputMeleeAttackEnd();
    }

    public override void OnLeft(Animator animator)
    {
        if (MotorOf(animator) is not { } motor)
            return;
        motor.StopMeleeRootMotion();
        motor.InputEndMeleeScan(limb);
        if (motor.MeleeId == Id)
            motor.InputMeleeAttackEnd();
    }
}
