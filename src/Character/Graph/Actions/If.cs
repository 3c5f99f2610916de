/*
 * Branches the graph on a dereferenced boolean: true gives Success, false gives Failure, and it
 * never holds.
 */
namespace ZarnCharacter.Graph.Actions;

[Success("True"), Failure("False"), Immediate]
public sealed class If : BaseAction
{
    public Value Value = new(false);

    public override AIResult Update(State state, int layer, ref ActionState values) =>
        state.Dereference(Value).Bool ? AIResult.Success() : AIResult.Failure();
}
