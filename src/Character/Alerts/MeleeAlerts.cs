namespace ZarnCharacter;

/// <summary>How far the blows of a weapon are heard, metres; 0 is silent.</summary>
public sealed class MeleeAlerts : Component, IMeleeListener
{
    public float Attack,
        Hit,
        Moment;

    public void OnMeleeAttack() => Tell(Attack);

    public void OnMeleeHit() => Tell(Hit);

    public void OnMeleeMoment() => Tell(Moment);

    void Tell(float range)
    {
        var holder = GetComponent<BaseMelee>()?.Character.Alive()?.GetComponent<BaseActor>();
        Alerts.Broadcast(Transform.Position, range, AlertType.Melee, holder, isDirect: true);
    }
}
