using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Makes a region walkable, in the background and beginning near the camera. What stands still in it counts, and is followed when it
/// changes; what has a body doesn't.
/// </summary>
public sealed class NavigationSurface : Component
{
    /// <summary>The region around the object, metres along the world's axes.</summary>
    public Vector3 Size { get; set; } = new(100f, 50f, 100f);

    /// <summary>Whose colliders count; 0 where the plan alone says what is there.</summary>
    public int LayerMask { get; set; } =
        Layers.All
        & ~(
            1 << Layers.IgnoreRaycast | 1 << Layers.Water | 1 << Layers.Character | 1 << Layers.Limbs | 1 << Layers.Covers | 1 << Layers.Map
        );

    /// <summary>Ground that is known from data, beside the colliders or in their place.</summary>
    [Runtime]
    public IGroundPlan? Plan { get; set; }

    /// <summary>Nothing of it waits to be made.</summary>
    public bool IsReady => IsActiveAndEnabled && Game.Current.Navigation.IsReady(this);

    internal Bounds Region => new(Transform.Position, Size);

    protected internal override void OnEnabled() => Game.Current.Navigation.Add(this);

    protected internal override void OnDisabled() => Game.Current.Navigation.Remove(this);
}
