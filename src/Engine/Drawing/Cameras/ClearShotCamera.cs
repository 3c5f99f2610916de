using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Chooses one of its child virtual cameras, the shots. A clear view of the target counts more than a high priority. Shots without a target
/// of their own use this camera's.
/// </summary>
[CallOrder(55)] // After its shots have moved.
public sealed class ClearShotCamera : VirtualCamera
{
    /// <summary>Minimum duration of a shot, in seconds. Prevents flicker when something passes in front of the target.</summary>
    const float MinShotSeconds = 1.5f;

    /// <summary>
    /// Distance from the target's center, in meters, at which rays toward it end. Otherwise, they would hit the target itself.
    /// </summary>
    public float TargetRadius { get; set; } = 1f;

    /// <summary>Layers that can hide the target.</summary>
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
        foreach (var shot in Shots)
            shot.Arrive();
        if (!Shot || !Shot.IsActiveAndEnabled || Time.Now - changedAt >= MinShotSeconds)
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
            best = shot;
            isBestClear = isClear;
        }
        if (ReferenceEquals(best, Shot))
            return;
        Shot = best;
        changedAt = Time.Now;
    }

    /// <summary>
    /// Casts a ray in each direction, because a wall stops rays only on its outer side, and the camera may be inside a house.
    /// </summary>
    bool IsClear(VirtualCamera shot)
    {
        if (Seen is not { } target)
            return true;
        var (from, to) = (shot.Transform.Position, target.TransformPoint(LookAtOffset));
        var distance = Vector3.Distance(from, to);
        if (distance <= TargetRadius)
            return true;
        var direction = (to - from) / distance;
        return !Physics.Raycast(from, direction, out _, distance - TargetRadius, ObstacleMask) && SeesOut(target, to, -direction, distance);
    }

    /// <summary>Whether nothing but the target itself is in the way from its center to the camera.</summary>
    bool SeesOut(Transform target, Vector3 from, Vector3 direction, float distance)
    {
        const float beyondHit = 0.05f;
        while (distance > 0f && Physics.Raycast(from, direction, out var hit, distance, ObstacleMask))
        {
            if (!hit.Collider.Transform.IsChildOf(target))
                return false;
            from += direction * (hit.Distance + beyondHit);
            distance -= hit.Distance + beyondHit;
        }
        return true;
    }
}
