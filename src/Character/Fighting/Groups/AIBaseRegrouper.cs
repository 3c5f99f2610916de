using System.Numerics;

namespace ZarnCharacter;

/// <summary>Gathers friends round itself, once.</summary>
public abstract class AIBaseRegrouper : AIBase
{
    /// <summary>Metres round him within which they go, and between two of them.</summary>
    public float Radius = 8f;
    const float Apart = 1.5f;

    /// <summary>Seconds for which those without a cover stay.</summary>
    public float UncoveredDuration = 8f;

    /// <summary>Metres that he is heard.</summary>
    public float CallDistance = 20f;

    /// <summary>Friends, at the most.</summary>
    public int Limit = 6;

    [Runtime]
    readonly List<BaseActor> called = [];

    [Runtime]
    readonly List<Vector3> taken = [];

    [Runtime]
    bool hasRegrouped;

    /// <summary>Where he goes, or where he is.</summary>
    public Vector3 Destination => Figure.MoveTarget;

    public void Regroup()
    {
        called.Clear();
        taken.Clear();
        foreach (var other in Actors.Listed)
            if (
                called.Count < Limit
                && other.IsAlive
                && other.Side == Figure.Side
                && !ReferenceEquals(other, Figure)
                && Vector3.Distance(other.Transform.Position, Transform.Position) <= CallDistance
            )
                called.Add(other);
        foreach (var friend in called)
        {
            if ((friend as Actor)?.Brain is not AIBase brain)
                continue;
            brain.Message("ToLeaveCover");
            brain.Message("ToRegroupAround", this);
        }
    }

    protected void RegroupOnce()
    {
        if (hasRegrouped)
            return;
        hasRegrouped = true;
        Regroup();
    }

    public void TakePosition(Vector3 position) => taken.Add(position);

    public bool IsPositionTaken(Vector3 position)
    {
        foreach (var one in taken)
            if (Vector3.Distance(one, position) < Apart)
                return true;
        return false;
    }
}
