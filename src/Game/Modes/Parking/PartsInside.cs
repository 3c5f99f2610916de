using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Tracks which colliders of a car are inside a trigger. The car counts as inside as long as one of them is.</summary>
sealed class PartsInside
{
    readonly HashSet<Collider> parts = [];

    /// <summary>The car that is at least partly inside.</summary>
    public Vehicle? Car { get; private set; }

    public void Enter(Collider part)
    {
        if (CarOf(part) is not { } car)
            return;
        parts.Add(part);
        Car = car;
    }

    public void Leave(Collider part)
    {
        parts.Remove(part);
        if (parts.Count == 0)
            Car = null;
    }

    /// <summary>
    /// Returns the car that a body or wheel belongs to. A collider on the car's own object only marks its position, and doesn't count.
    /// </summary>
    static Vehicle? CarOf(Collider part) =>
        part.SceneObject.GetComponent<Vehicle>() is null ? part.GetComponentInParent<Vehicle>(includeInactive: true) : null;
}
