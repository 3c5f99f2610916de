using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Makes a region walkable. The ground is built in the background, beginning near the camera, and rebuilt when static objects change.
/// Objects with a rigid body are ignored.
/// </summary>
public sealed class NavigationSurface : Component
{
    /// <summary>Size of the region around the object, in meters along the world's axes.</summary>
    public Vector3 Size { get; set; } = new(100f, 50f, 100f);

    /// <summary>Layers whose colliders count. 0 if the plan alone defines the ground.</summary>
    public int LayerMask { get; set; } =
        Layers.All
        & ~(
            1 << Layers.IgnoreRaycast
            | 1 << Layers.Water
            | 1 << Layers.Character
            | 1 << Layers.Hitboxes
            | 1 << Layers.Covers
            | 1 << Layers.Map
        );

    /// <summary>Ground known from data, in addition to the colliders or instead of them.</summary>
    [Runtime]
    public IGroundPlan? Plan { get; set; }

    /// <summary>Whether all of its ground has been built.</summary>
    public bool IsReady => IsActiveAndEnabled && Game.Current.Navigation.IsReady(this);

    internal Bounds Region => new(Transform.Position, Size);

    protected internal override void OnEnabled() => Game.Current.Navigation.Add(this);

    protected internal override void OnDisabled() => Game.Current.Navigation.Remove(this);
}
