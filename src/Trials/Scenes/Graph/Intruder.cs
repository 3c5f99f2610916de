using System.Numerics;

namespace ZarnTrials;

/// <summary>Runs to the place chosen with a key, or vanishes at once.</summary>
sealed class Intruder : Component
{
    static readonly (Key Key, Vector3 Place)[] places =
    [
        (Key.Digit1, new(0f, 0f, 13f)),
        (Key.Digit2, new(-10f, 0f, 21f)),
        (Key.Digit3, new(10f, 0f, 16.5f)),
    ];

    /// <summary>Position below the ground, where nobody can see the intruder.</summary>
    static readonly Vector3 Gone = new(-10f, -3f, 21f);

    [Runtime]
    Vector3? goal;

    protected override void OnFrame()
    {
        foreach (var (key, place) in places)
            if (Game.Current.Input[key].WentDown)
                goal = place;
        if (Game.Current.Input[Key.Digit4].WentDown)
        {
            goal = null;
            GetComponent<Actor>()?.InputStopMoving();
            Transform.Position = Gone;
        }
        if (goal is { } there && GetComponent<Actor>() is { } actor)
            actor.InputMoveTo(there, 2f);
    }
}
