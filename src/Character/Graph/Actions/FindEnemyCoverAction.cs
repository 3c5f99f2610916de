using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

/// <summary>Finds cover that protects against an enemy, with a path that doesn't lead past that enemy.</summary>
public abstract class FindEnemyCoverAction : FindCoverAction
{
    const float Reach = 0.5f;

    /// <summary>Number of path corners that are checked. Longer paths are checked only at their beginning.</summary>
    const int MaxCorners = 32;

    public Value EnemyPosition = new(Vector3.Zero);
    public Value MinDistance = new(0f);
    public Value MaxDistance = new(30f);
    public Value MinEnemyDistance = new(5f);
    public Value MaxEnemyDistance = new(30f);

    /// <summary>Minimum distance between the path and the enemy, in meters.</summary>
    public Value AvoidDistance = new(5f);

    /// <summary>Minimum distance to other actors, in meters.</summary>
    public Value TakenThreshold = new(2f);

    readonly NavigationPath path = new();
    readonly Func<State, Cover, Vector3, bool> isGood;

    protected FindEnemyCoverAction() => isGood = IsGood;

    public override AIResult Update(State state, int layer, ref ActionState values) =>
        Find(state, state.Dereference(MaxDistance).Float, state.Dereference(TakenThreshold).Float, isGood);

    protected abstract bool Protects(Cover cover, Vector3 position, Vector3 enemy);

    bool IsGood(State state, Cover cover, Vector3 position)
    {
        var enemy = state.GetPosition(EnemyPosition);
        var (distance, fromEnemy) = (Vector3.Distance(state.Position, position), Vector3.Distance(enemy, position));
        return distance >= state.Dereference(MinDistance).Float
            && fromEnemy >= state.Dereference(MinEnemyDistance).Float
            && fromEnemy <= state.Dereference(MaxEnemyDistance).Float
            && Protects(cover, position, enemy)
            && Navigation.FindPath(state.Position, position, path, NavigationAreas.Walkable)
            && KeepsAway(state, enemy);
    }

    bool KeepsAway(State state, Vector3 enemy)
    {
        var distance = state.Dereference(AvoidDistance).Float;
        if (distance >= Vector3.Distance(state.Position, enemy) + Reach)
            return true;
        for (var i = 1; i < Math.Min(path.Corners.Count, MaxCorners); i++)
            if (Vector3.Distance(Util.FindClosestToPath(path.Corners[i - 1], path.Corners[i], enemy), enemy) < distance)
                return false;
        return true;
    }
}
