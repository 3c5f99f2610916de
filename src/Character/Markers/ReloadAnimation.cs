namespace ZarnCharacter;

/// <summary>Ends a step of reloading.</summary>
public sealed class ReloadAnimation(ReloadType type, float end = 0.9f) : MomentMarker(end)
{
    private protected override TimedAction ActionOf(CharacterMotor motor) =>
        type switch
        {
            ReloadType.Magazine => motor.MagazineLoad,
            ReloadType.Bullet => motor.BulletLoad,
            _ => motor.Pumping,
        };

    private protected override void Trigger(CharacterMotor motor)
    {
        switch (type)
        {
            case ReloadType.Magazine:
                motor.InputEndMagazineLoad();
                break;
            case ReloadType.Bullet:
                motor.InputEndBulletLoad();
                break;
            case ReloadType.Pump:
                motor.InputEndPump();
                break;
        }
    }
}
