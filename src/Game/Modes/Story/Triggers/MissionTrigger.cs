using Rigwork.Base;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>A trigger of a mission that reacts to the player, either on foot or driving. It ignores everybody else.</summary>
public abstract class MissionTrigger : Component
{
    /// <summary>Number of the player's colliders inside the trigger; a car has several.</summary>
    [Runtime]
    int inside;

    /// <summary>Whether the trigger reacts to the player's car; otherwise, to the player on foot.</summary>
    protected abstract bool IsForDrivers { get; }

    protected sealed override void OnTriggerEnter(Collider other)
    {
        if (IsPlayer(other) && ++inside == 1)
            OnPlayerEntered();
    }

    /// <summary>Also called when a collider inside is disabled.</summary>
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
