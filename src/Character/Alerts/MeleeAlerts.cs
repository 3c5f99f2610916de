namespace ZarnCharacter;

/// <summary>How far a melee weapon can be heard, in meters; 0 is silent.</summary>
public sealed class MeleeAlerts : Component, IMeleeListener
{
    public float Attack;
    public float Hit;
    public float Moment;

    public void OnMeleeAttack() => Tell(Attack);

    public void OnMeleeHit() => Tell(Hit);

    public void OnMeleeMoment() => Tell(Moment);

    void Tell(float range)
    {
        var holder = GetComponent<BaseMelee>()?.Character.Alive()?.GetComponent<BaseActor>();
        Alerts.Broadcast(Transform.Position, range, AlertType.Melee, holder, isDirect: true);
    }
}
