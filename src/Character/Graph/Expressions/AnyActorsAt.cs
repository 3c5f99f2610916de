using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

public sealed class AnyActorsAt : BaseExpression
{
    public Value Position = new(Vector3.Zero),
        Radius = new(2f),
        Team = new(ActorTeam.All),
        IncludeSelf = new(false);

    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;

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
