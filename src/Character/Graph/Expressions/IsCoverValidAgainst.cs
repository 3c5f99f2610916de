/*
 * Tells whether a position in a cover can be used against an enemy. The object must be a cover,
 * the enemy's distance must lie within the limits, and AICoverUtil must find the position both
 * free and valid against the enemy.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

public sealed class IsCoverValidAgainst : BaseExpression
{
    const float TakenThreshold = 1f;
    /// <summary>
    /// Widens the upper limit only: with the default limits of 4 and 30, a distance of 30.4 passes
    /// but 3.9 fails.
    /// </summary>
    const float DistanceTolerance = 0.5f;

    public Value Cover = Value.Empty(ValueType.SceneObject);
    public Value PositionInCover = new(Vector3.Zero);
    public Value Enemy = new(Vector3.Zero);
    public Value MinDistance = new(4f);
    public Value MaxDistance = new(30f);

    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;

    public override string GetText(Brain brain) => $"{nameof(IsCoverValidAgainst)}({Cover.GetText(brain)}, {Enemy.GetText(brain)})";

    public override Value Evaluate(int id, State state)
    {
        if (CoverSearch.GetCover(state.Dereference(Cover).SceneObject) is not { } cover)
            return new(false);
        var (position, enemy) = (state.GetPosition(PositionInCover), state.Dereference(Enemy).Vector);
        var distance = Vector3.Distance(position, enemy);
        // The distance is checked first, so AICoverUtil is only asked about positions in range.
        return new(
            distance >= state.Dereference(MinDistance).Float
                && distance <= state.Dereference(MaxDistance).Float + DistanceTolerance
                && AICoverUtil.IsCoverPositionFree(cover, position, TakenThreshold, state.Actor)
                && AICoverUtil.IsValidCoverAgainst(cover, position, enemy)
        );
    }
}
