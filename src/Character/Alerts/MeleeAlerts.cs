namespace ZarnCharacter;

/// <summary>How far a melee weapon can be heard, in meters; 0 is silent.</summary>
public sealed class MeleeAlerts : Component, IMeleeListener
{
    public float Attack;
    public float Hit;
    public float Moment;

    public void OnMeleeAttack() => RaiseAlert(Attack);

    public void OnMeleeHit() => RaiseAlert(Hit);

    public void OnMeleeMoment() => RaiseAlert(Moment);

    void RaiseAlert(float range)
    {
        var holder = GetComponent<BaseMelee>()?.Character.Alive()?.GetComponent<BaseActor>();
        Alerts.Broadcast(Transform.Position, range, AlertType.Melee, holder, isDirect: true);
    }
}
