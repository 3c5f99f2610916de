namespace ZarnCharacter.Graph.Actions;

[Success("Success"), Failure("Nobody/no target"), Immediate]
public sealed class SpreadTargetToFriends : BaseAction
{
    public Value Distance = new(20f);
    public Value Team = new(ActorTeam.Friendly);

    public override AIResult Update(State state, int layer, ref ActionState values) =>
        state.SpreadTargetToFriends(state.Dereference(Distance).Float) ? AIResult.Success() : AIResult.Failure();
}
