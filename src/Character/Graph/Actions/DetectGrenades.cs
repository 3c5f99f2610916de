using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

[Success("Found"), SuccessParameter("All", ValueType.Array), SuccessParameter("Closest", ValueType.SceneObject)]
[SuccessParameter("Average Position", ValueType.Vector3), Failure("None")]
[Allow(ExtensionClass.Move, ExtensionClass.AimAndFire, ExtensionClass.Crouch)]
public sealed class DetectGrenades : FindingAction
{
    /// <summary>Whether to include only grenades that would hit the character.</summary>
    public Value OnlyThreatening = new(true);

    /// <summary>Maximum time until the grenade explodes, in seconds.</summary>
    public Value TimeThreshold = new(2f);

    public Value IsAlerted = new(false);
    public Value ObstacleIgnoreDistance = new(1f);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        var distance = state.Actor?.GetViewDistance(state.ViewDistance, state.Dereference(IsAlerted).Bool) ?? 0f;
        var (array, count) = (ArrayOf(state, layer, GrenadeList.Count), 0);
        var (onlyNear, seconds) = (state.Dereference(OnlyThreatening).Bool, state.Dereference(TimeThreshold).Float);
        for (var i = 0; i < GrenadeList.Count; i++)
        {
            var grenade = GrenadeList.Get(i);
            var position = grenade.Transform.Position;
            if (
                grenade.IsActivated
                && grenade.TimeLeft <= seconds
                && (!onlyNear || Vector3.Distance(position, state.Position) <= grenade.ExplosionRadius)
                && state.IsInSight(position, distance, state.Dereference(ObstacleIgnoreDistance).Float)
            )
                array[count++] = new(grenade.SceneObject);
        }
        return Result(state, array, count);
    }
}
