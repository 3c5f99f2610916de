/*
 * Holds on the first update and finishes on the second, using HasStarted to tell them apart.
 */
namespace ZarnCharacter.Graph.Actions;

[Success, Immediate]
public sealed class NextFrame : BaseAction
{
    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        if (values.HasStarted)
            return AIResult.Finish();
        values.HasStarted = true;
        return AIResult.Hold();
    }
}
