using System.Numerics;
using System.Runtime.CompilerServices;

namespace ZarnCharacter;

/// <summary>Notifies the characters within range of a noise.</summary>
public static class Alerts
{
    const int MaxReceivers = 64;

    /// <summary>
    /// Stack buffer for search results. A shared buffer would be overwritten when a character that hears an alert raises another one.
    /// </summary>
    [InlineArray(MaxReceivers)]
    struct ReceiverBuffer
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
        var buffer = new ReceiverBuffer();
        Span<Collider?> found = buffer;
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
