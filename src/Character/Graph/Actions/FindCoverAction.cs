/*
 * Scans the covers around the character and keeps the nearest one that passes both
 * AICoverUtil.Consider and the subclass's own filter. Subclasses call Find from Update with their
 * limits already dereferenced.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

/// <summary>Finds the closest free position at a cover.</summary>
public abstract class FindCoverAction : BaseAction
{
    protected AIResult Find(State state, float maxDistance, float takenThreshold, Func<State, Cover, Vector3, bool> isGood)
    {
        var (best, bestPosition, closestDistance) = (default(Cover), Vector3.Zero, float.MaxValue);
        var buffer = new CoverBuffer();
        // The filter runs last because it can be costly, such as a path search. With covers at 8,
        // 5 and 6 m that all pass, it runs for the first two only.
        foreach (var cover in CoverBuffer.Find(state.Position, maxDistance, buffer))
            if (
                AICoverUtil.Consider(cover, out var position, state.Position, maxDistance, takenThreshold, state.Actor)
                && Vector3.Distance(position, state.Position) is var distance
                && distance < closestDistance
                && isGood(state, cover, position)
            )
            {
                best = cover;
                bestPosition = position;
                closestDistance = distance;
            }
        return best is null ? AIResult.Failure() : AIResult.Success(new Value(best.SceneObject), new Value(bestPosition));
    }
}
