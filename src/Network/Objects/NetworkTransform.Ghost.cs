namespace ZarnNetwork;

/// <remarks>
/// What is watched and was put elsewhere may stand in somebody now, and would throw him into the air. So it passes through others at first,
/// and for as long as it stands in one. Somebody on foot, whose place is simply shown, would hold a car as a wall does, or push it: there
/// cars pass through him always. On his own screen they push him.
/// </remarks>
public sealed partial class NetworkTransform
{
    /// <summary>Seconds; and between two looks whether it is free.</summary>
    const float GhostSeconds = 1f,
        LookSeconds = 0.1f;

    /// <summary>Those of the traffic would push others.</summary>
    const int Cars = 1 << Layers.Vehicles | 1 << Layers.VehicleWheels | 1 << Layers.RaceCars | 1 << Layers.RoadObstacles;
    const int Others = Cars | 1 << Layers.Character;

    [Runtime]
    float ghostLeft;

    /// <summary>Its solid parts, with what each passes through anyway; none while it is no ghost.</summary>
    [Runtime]
    (Collider Part, int Excluded)[] ghostly = [];

    /// <summary>New here, it may have come into somebody.</summary>
    protected internal override void OnStartClient()
    {
        if (IsWatched)
            BecomeGhost();
    }

    /// <summary>Whoever drives it now says himself what it passes through.</summary>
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

    /// <summary>Trials have several players' worlds in one game.</summary>
    bool IsOfSameWorld(Collider other) =>
        other.GetComponentInParent<NetworkTransform>(includeInactive: true) is not { } shared
        || shared != this && shared.Identity.Client == Identity.Client;
}
