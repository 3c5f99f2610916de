namespace ZarnCharacter.Graph.Actions;

/// <summary>Does nothing until an edge leads to another node.</summary>
[Allow(ExtensionClass.Move, ExtensionClass.AimAndFire, ExtensionClass.Crouch)]
public sealed class Hold : BaseAction
{
    const float Seconds = 10f;

    public override AIResult Update(State state, int layer, ref ActionState values) => AIResult.Hold(Seconds);
}
