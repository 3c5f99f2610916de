using Rigwork.Base;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>A place of a mission that notices the player himself: on foot, or at the wheel of his car. Nobody else sets it off.</summary>
public abstract class MissionTrigger : Component
{
    /// <summary>Parts of him that stand in it: a car has several.</summary>
    [Runtime]
    int inside;

    /// <summary>Else it is for who walks.</summary>
    protected abstract bool IsForDrivers { get; }

    protected sealed override void OnTriggerEnter(Collider other)
    {
        if (IsPlayer(other) && ++inside == 1)
            OnPlayerEntered();
    }

    /// <summary>A collider that is switched off leaves, too.</summary>
    protected sealed override void OnTriggerExit(Collider other)
    {
        if (inside > 0 && IsPlayer(other))
            inside--;
    }

    protected override void OnDisabled() => inside = 0;

    protected abstract void OnPlayerEntered();

    bool IsPlayer(Collider other) =>
        IsForDrivers
            ? other.GetComponentInParent<Vehicle>() is { } car && ToolkitBehaviour.Manager.Alive()?.PlayerTarget == car
            : other.SceneObject.Layer == Layers.Character && other.SceneObject == Characters.MainPlayer.Object;
}
