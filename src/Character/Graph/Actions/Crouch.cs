namespace ZarnCharacter.Graph.Actions;

[Allow(ExtensionClass.Move, ExtensionClass.AimAndFire)]
public sealed class Crouch : BaseAction
{
    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        state.Actor?.InputCrouch();
        return AIResult.Hold();
    }
}
