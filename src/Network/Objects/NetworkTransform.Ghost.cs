namespace ZarnNetwork;

/// <remarks>
/// A watched object that was teleported may end up inside another one, and the collision would throw that into the air. So it starts as a
/// ghost, which passes through others, and remains one while it overlaps anything. Watched characters on foot never collide with cars:
/// their position is simply set, so they would stop a car like a wall, or push it. The character's own game does the pushing.
/// </remarks>
public sealed partial class NetworkTransform
{
    /// <summary>Minimum time as a ghost, in seconds.</summary>
    const float GhostSeconds = 1f;

    /// <summary>Time between later overlap checks, in seconds.</summary>
    const float LookSeconds = 0.1f;

    /// <summary>Layers of all cars. Traffic is on the layer of road obstacles.</summary>
    const int Cars = 1 << Layers.Vehicles | 1 << Layers.VehicleWheels | 1 << Layers.RaceCars | 1 << Layers.RoadObstacles;

    const int Others = Cars | 1 << Layers.Character;

    [Runtime]
    float ghostLeft;

    /// <summary>The object's solid colliders with their own excluded layers. Empty unless the object is a ghost.</summary>
    [Runtime]
    (Collider Part, int Excluded)[] ghostly = [];

    /// <summary>The object may have spawned inside another one.</summary>
    protected internal override void OnStartClient()
    {
        if (IsWatched)
            BecomeGhost();
    }

    /// <summary>This game now simulates the object, so normal collisions apply.</summary>
    protected internal override void OnStartAuthority() => BecomeSolid(butFor: 0);

    void BecomeGhost()
    {
        ghostLeft = GhostSeconds;
        if (ghostly.Length > 0)
            return;
        ghostly =
        [
            .. GetComponentsInChildren<Collider>(includeInactive: true)
                .Where(static part => !part.IsTrigger)
                .Select(static part => (part, part.ExcludedLayers)),
        ];
        foreach (var (part, excluded) in ghostly)
            part.ExcludedLayers = excluded | Others;
    }

    void CountGhostDown()
    {
        if (ghostly.Length == 0 || (ghostLeft -= Time.Delta) > 0f)
            return;
        ghostLeft = LookSeconds;
        if (!IsInsideAnother())
            BecomeSolid(butFor: IsLed ? 0 : Cars);
    }

    void BecomeSolid(int butFor)
    {
        foreach (var (part, excluded) in ghostly)
            if (part)
                part.ExcludedLayers = excluded | butFor;
        ghostly = [];
    }

    bool IsInsideAnother()
    {
        Span<Collider?> found = new Collider?[16];
        foreach (var (part, _) in ghostly)
        {
            if (!part || !part.IsActiveAndEnabled)
                continue;
            var bounds = part.Bounds;
            var count = Physics.OverlapBox(bounds.Centre, bounds.Extents, System.Numerics.Quaternion.Identity, found, Others);
            foreach (var other in found[..count])
                if (IsOfSameWorld(other!) && other!.Body)
                    return true;
        }
        return false;
    }

    /// <summary>Whether both belong to the same client. Test scenes run the worlds of several clients in one game.</summary>
    bool IsOfSameWorld(Collider other) =>
        other.GetComponentInParent<NetworkTransform>(includeInactive: true) is not { } shared
        || shared != this && shared.Identity.Client == Identity.Client;
}
