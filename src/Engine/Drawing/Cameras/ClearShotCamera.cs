using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Takes the best virtual camera below it, by priority, whose view of the target is free. Those that follow or look at
/// nothing themselves take this one's target.
/// </summary>
[CallOrder(55)] // Its shots have moved.
public sealed class ClearShotCamera : VirtualCamera
{
    /// <summary>A shot stays at least so long, or something that passes by would make it flicker.</summary>
    const float LeastSeconds = 1.5f;

    /// <summary>The target reaches so far: what is met there doesn't hide it.</summary>
    public float TargetRadius { get; set; } = 1f;

    /// <summary>What hides the target.</summary>
    public int ObstacleMask { get; set; } = Layers.All;

    [Runtime]
    internal List<VirtualCamera> Shots { get; } = [];

    [Runtime]
    public VirtualCamera? Shot { get; private set; }

    [Runtime]
    float changedAt;

    internal override VirtualCamera Source => Shot ? Shot : this;

    protected override void Move()
    {
        if (!Shot || !Shot.IsActiveAndEnabled || Time.Now - changedAt >= LeastSeconds)
            Choose();
    }

    void Choose()
    {
        VirtualCamera? best = null;
        var isBestClear = false;
        foreach (var shot in Shots)
        {
            var isClear = IsClear(shot);
            if (best is not null && (isBestClear && !isClear || isBestClear == isClear && shot.Priority <= best.Priority))
                continue;
            (best, isBestClear) = (shot, isClear);
        }
        if (ReferenceEquals(best, Shot))
            return;
        (Shot, changedAt) = (best, Time.Now);
    }

    /// <summary>Looked for from both ends: a wall stops a ray only on its outer side, and the shot may be taken from within a house.
    /// </summary>
    bool IsClear(VirtualCamera shot)
    {
        if (Seen is not { } target)
            return true;
        var (from, to) = (shot.Transform.Position, target.TransformPoint(LookAtOffset));
        var distance = Vector3.Distance(from, to);
        if (distance <= TargetRadius)
            return true;
        var way = (to - from) / distance;
        return !Physics.Raycast(from, way, out _, distance - TargetRadius, ObstacleMask)
            && !(Physics.Raycast(to, -way, out var back, distance, ObstacleMask) && !back.Collider.Transform.IsChildOf(target));
    }
}
