namespace ZarnCharacter;

/// <summary>A thing that is heard when it is hit.</summary>
public sealed class HitAlerts : Component, IHitListener
{
    /// <summary>Metres.</summary>
    public float Range;

    public void OnHit(Hit hit) => Alerts.Broadcast(hit.Position, Range, AlertType.Hit, Actors.Get(hit.Attacker), isDirect: false);
}
