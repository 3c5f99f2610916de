/*
 * Writes the dereferenced value to the engine's log as text and succeeds at once.
 */
namespace ZarnCharacter.Graph.Actions;

[Success, Immediate]
public sealed class Log : BaseAction
{
    public Value Value = new("");

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        // The namespace is spelled out because Log alone would mean this class.
        ZarnEngine.Log.Info(state.Dereference(Value).ToString());
        return AIResult.Success();
    }
}
