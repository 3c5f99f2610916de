using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Occluders that never move, such as rows of houses. Objects behind them aren't drawn. Each box should be slightly smaller than its house.
/// Otherwise, objects would vanish while still visible at its edges.
/// </summary>
public sealed class Occluders : Component
{
    /// <summary>Read only at the moment when the component is enabled. Later changes have no effect.</summary>
    [Authored(Optional = true)]
    public Occluder[] Boxes { get; set; } = [];

    [Runtime]
    internal Wall[] Walls { get; private set; } = [];

    /// <summary>Center, on the ground, of a circle that encloses all boxes.</summary>
    [Runtime]
    internal Vector2 Middle { get; private set; }

    [Runtime]
    internal float Radius { get; private set; }

    protected internal override void OnEnabled()
    {
        Walls = Array.ConvertAll(Boxes, Wall.Of);
        var bounds = new Bounds(Boxes.Length > 0 ? Boxes[0].Foot : default, default);
        foreach (var box in Boxes)
            bounds.Encapsulate(new Bounds(box.Foot, new(box.Size.X + box.Size.Z, 0f, box.Size.X + box.Size.Z)));
        (Middle, Radius) = (new(bounds.Center.X, bounds.Center.Z), new Vector2(bounds.Extents.X, bounds.Extents.Z).Length());
        Game.Current.Drawing.Occluders.Add(this);
    }

    protected internal override void OnDisabled() => Game.Current.Drawing.Occluders.Remove(this);
}
