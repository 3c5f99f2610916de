using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Counts the parts of a car inside a trigger: while one wheel is still there, the car is.</summary>
sealed class PartsInside
{
    readonly HashSet<Collider> parts = [];

    /// <summary>The car that is inside, wholly or in part.</summary>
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

    /// <summary>Body and wheels belong to it; what its own object carries is only a mark of where it is.</summary>
    static Vehicle? CarOf(Collider part) =>
        part.SceneObject.GetComponent<Vehicle>() is null ? part.GetComponentInParent<Vehicle>(includeInactive: true) : null;
}
