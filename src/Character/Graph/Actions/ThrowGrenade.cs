using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

[Success("Attack"), Allow(ExtensionClass.Crouch)]
public sealed class ThrowGrenade : BaseAction
{
    public Value Target = new(Vector3.Zero);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        if (state.Actor is not { } actor || values.HasStarted && !actor.IsThrowing)
            return AIResult.Finish();
        if (!values.HasStarted)
            actor.InputThrowGrenade(state.GetPosition(Target));
        values.HasStarted = true;
        return AIResult.Hold();
    }
}
