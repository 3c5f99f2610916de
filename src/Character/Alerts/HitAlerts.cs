namespace ZarnCharacter;

/// <summary>Makes an object audible when it is hit.</summary>
public sealed class HitAlerts : Component, IHitListener
{
    /// <summary>In meters.</summary>
    public float Range;

    public void OnHit(Hit hit) => Alerts.Broadcast(hit.Position, Range, AlertType.Hit, Actors.Get(hit.Attacker), isDirect: false);
}
