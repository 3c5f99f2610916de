using System.Numerics;
using System.Runtime.CompilerServices;

namespace ZarnCharacter;

/// <summary>Tells those who are near enough that something is to be heard.</summary>
public static class Alerts
{
    const int MostNear = 64;

    /// <summary>On the stack: who cries out while he hears has a list of his own.</summary>
    [InlineArray(MostNear)]
    struct Near
    {
        Collider? first;
    }

    public static bool IsHostile(AlertType type) => type is >= AlertType.Death and <= AlertType.Explosion;

    /// <summary>From somebody; hostile as its kind is.</summary>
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
                continue; // Gone since an earlier one heard of it.
            collider.GetComponent<IAlertReceiver>()?.Hear(alert);
            if (
                AIListeners.Get(collider.SceneObject) is { IsActiveAndEnabled: true } listener
                && Vector3.Distance(listener.Transform.Position, position) < listener.Hearing * range
            )
                listener.Hear(alert);
        }
    }
}
