/*
 * Runs the inherited Detect each update and narrows its outcome to a single object, or Failure
 * when Result reports no success.
 */
namespace ZarnCharacter.Graph.Actions;

[Success("Found"), SuccessParameter("Object", ValueType.SceneObject), Failure("None")]
[Allow(ExtensionClass.Move, ExtensionClass.AimAndFire, ExtensionClass.Crouch)]
public sealed class DetectSingleActor : DetectAction
{
    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        var count = Detect(state, layer, out var array);
        // Result orders its values as array, closest, average, so index 1 is the closest object.
        return Result(state, array, count) is { Type: AIResultType.Success } all ? AIResult.Success(all.Values![1]) : AIResult.Failure();
    }
}
