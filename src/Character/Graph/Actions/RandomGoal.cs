using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

/// <summary>Picks random destinations until one is suitable.</summary>
static class RandomGoal
{
    const int Tries = 32;

    public static bool Find(State state, float least, float most, Func<State, Vector3, bool> fits, out Vector3 goal)
    {
        for (var i = 0; i < Tries; i++)
        {
            var away = least + Game.Random.NextSingle() * (most - least);
            if (!Navigation.FindNearest(state.Position + Util.HorizontalVector(Game.Random.Next(360)) * away, 3f, out goal))
                continue;
            if (fits(state, goal))
                return true;
        }
        goal = state.Position;
        return false;
    }
}
