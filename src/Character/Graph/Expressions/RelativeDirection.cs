using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

/// <summary>Converts a relative direction, such as left, to world space, based on the direction that the character's body faces.</summary>
public sealed class RelativeDirection : BaseExpression
{
    public Value Direction = new(Graph.Direction.Forward);

    public override ValueType GetReturnType(Brain brain) => ValueType.Vector3;

    public override Value Evaluate(int id, State state)
    {
        var forward = state.Actor is { } actor ? State.Unit(actor.BodyLookTarget - actor.Transform.Position) : Vector3.UnitZ;
        return new(State.Relative(state.Dereference(Direction).Direction, forward));
    }
}
