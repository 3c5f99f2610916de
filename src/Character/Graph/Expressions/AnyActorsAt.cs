/*
 * Tells whether state.FindActors returns at least one living actor of the given team within the
 * radius around a position.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

public sealed class AnyActorsAt : BaseExpression
{
    public Value Position = new(Vector3.Zero);
    public Value Radius = new(2f);
    public Value Team = new(ActorTeam.All);
    public Value IncludeSelf = new(false);

    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;

    /// <summary>
    /// Dead actors are always left out here, whereas the FindActors expression makes that a choice
    /// through its IncludeDead value.
    /// </summary>
    public override Value Evaluate(int id, State state) =>
        new(
            state
                .FindActors(
                    state.GetPosition(Position),
                    state.Dereference(Radius).Float,
                    state.Dereference(Team).Team,
                    includesDead: false,
                    state.Dereference(IncludeSelf).Bool
                )
                .Length > 0
        );
}
