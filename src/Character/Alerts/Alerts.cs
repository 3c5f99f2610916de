using System.Numerics;
using System.Runtime.CompilerServices;

namespace ZarnCharacter;

/// <summary>Notifies the characters within range of a noise.</summary>
public static class Alerts
{
    const int MostNear = 64;

    /// <summary>A buffer on the stack, because a character that hears an alert may raise another one at once.</summary>
    [InlineArray(MostNear)]
    struct Near
    {
        Collider? first;
    }

    public static bool IsHostile(AlertType type) => type is >= AlertType.Death and <= AlertType.Explosion;

    /// <summary>Raises an alert caused by an actor. Its type decides whether it is hostile.</summary>
    public static void Broadcast(Vector3 position, float range, AlertType type, BaseActor? actor, bool isDirect) =>
        Broadcast(position, range, type, IsHostile(type), actor.Alive()?.SceneObject, actor, isDirect);

    public static void Broadcast(
        Vector3 position,
        float range,
        AlertType type,
        bool isHostile,
        SceneObject? source,
        BaseActor? actor,
        bool isDirect
    )
    {
        if (!(range > 0f))
            return;
        var alert = new GeneratedAlert(position, range, type, isHostile, source, actor, isDirect);
        var near = new Near();
        Span<Collider?> found = near;
        var count = Physics.OverlapSphere(position, range, found, 1 << Layers.Character);
        foreach (var collider in found[..count])
        {
            if (!collider)
                continue; // Destroyed since the search, by a character that heard the alert earlier.
            collider.GetComponent<IAlertReceiver>()?.Hear(alert);
            if (
                AIListeners.Get(collider.SceneObject) is { IsActiveAndEnabled: true } listener
                && Vector3.Distance(listener.Transform.Position, position) < listener.Hearing * range
            )
                listener.Hear(alert);
        }
    }
}
