/*
 * Moves the character in Direction until it has covered Distance; the inherited Cover measures the
 * progress.
 */
namespace ZarnCharacter.Graph.Actions;

[Success, Allow(ExtensionClass.AimAndFire, ExtensionClass.Crouch)]
public sealed class Move : MoveDistanceAction
{
    public Value Direction = new(Graph.Direction.Forward);
    public Value Speed = new(CharacterSpeed.Walk);
    public Value Distance = new(1f);
    public Value Facing = new(CharacterFacing.None);

    /// <summary>
    /// Direction is resolved anew on each update, so progress is measured along its current value.
    /// </summary>
    public override AIResult Update(State state, int layer, ref ActionState values) =>
        Cover(state, ref values, state.GetDirection(Direction), Speed, Facing, state.Dereference(Distance).Float);
}
