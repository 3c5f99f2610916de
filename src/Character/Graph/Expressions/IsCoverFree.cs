/*
 * Asks AICoverUtil whether a position in a cover is free, passing the character's own actor along.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

public sealed class IsCoverFree : BaseExpression
{
    public Value Cover = Value.Empty(ValueType.SceneObject);
    public Value PositionInCover = new(Vector3.Zero);
    public Value Threshold = new(2f);

    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;

    /// <summary>
    /// An object for which CoverSearch.GetCover finds no cover gives false, so false can mean
    /// either a taken position or no cover at all.
    /// </summary>
    public override Value Evaluate(int id, State state) =>
        new(
            CoverSearch.GetCover(state.Dereference(Cover).SceneObject) is { } cover
                && AICoverUtil.IsCoverPositionFree(
                    cover,
                    state.GetPosition(PositionInCover),
                    state.Dereference(Threshold).Float,
                    state.Actor
                )
        );
}
