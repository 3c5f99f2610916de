/*
 * Draws a random distance and angle around the character, moves the point to the nearest navigable
 * place and lets the caller's test decide. After MaxTries misses it returns false, with the
 * character's own position as the goal.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

/// <summary>Picks random destinations until one is suitable.</summary>
static class RandomGoal
{
    const int MaxTries = 32;

    public static bool Find(State state, float minDistance, float maxDistance, Func<State, Vector3, bool> fits, out Vector3 goal)
    {
        for (var i = 0; i < MaxTries; i++)
        {
            // Spreads the draw between the limits: with 2 and 10, a draw of 0.25 gives 4.
            var distance = minDistance + Game.Random.NextSingle() * (maxDistance - minDistance);
            if (!Navigation.FindNearest(state.Position + Util.HorizontalVector(Game.Random.Next(360)) * distance, 3f, out goal))
                continue;
            if (fits(state, goal))
                return true;
        }
        goal = state.Position;
        return false;
    }
}
