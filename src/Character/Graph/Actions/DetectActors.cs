namespace ZarnCharacter.Graph.Actions;

[Success("Found"), SuccessParameter("All", ValueType.Array), SuccessParameter("Closest", ValueType.SceneObject)]
[SuccessParameter("Average Position", ValueType.Vector3), Failure("None")]
[Allow(ExtensionClass.Move, ExtensionClass.AimAndFire, ExtensionClass.Crouch)]
public sealed class DetectActors : DetectAction
{
    public override AIResult Update(State state, int layer, ref ActionState values) =>
        Detect(state, layer, out var array) is var count ? Result(state, array, count) : default;
}
