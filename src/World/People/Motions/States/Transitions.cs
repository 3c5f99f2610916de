/*
 * Builds conditions, and chains transitions and markers onto animator states. The methods that
 * extend a state change it and hand back the same object, so calls can be strung together, and
 * their order becomes the order of its transitions.
 */
using static ZarnEngine.AnimatorConditionKind;

namespace ZarnWorld;

/// <summary>Shorthand for transitions between states.</summary>
static class Transitions
{
    public static AnimatorCondition On(string trigger) => new(trigger, Triggered);

    public static AnimatorCondition Is(string name) => new(name, True);

    public static AnimatorCondition Not(string name) => new(name, False);

    /// <summary>Conditions for an integer parameter to have this value.</summary>
    public static AnimatorCondition[] Equal(string name, int value) => [new(name, Above, value - 0.5f), new(name, Below, value + 0.5f)];

    public static AnimatorState To(this AnimatorState state, string next, float seconds, params AnimatorCondition[] conditions)
    {
        state.Transitions.Add(new(next, seconds, conditions));
        return state;
    }

    /// <summary>Adds a transition for when the state's motion has finished.</summary>
    public static AnimatorState Then(this AnimatorState state, string next, float seconds, params AnimatorCondition[] conditions)
    {
        // Progress and conditions both have to be met, so a finished motion can still wait here
        // for a parameter.
        state.Transitions.Add(new(next, seconds, conditions) { From = 1f });
        return state;
    }

    public static AnimatorState With(this AnimatorState state, params StateMarker[] markers)
    {
        state.Markers.AddRange(markers);
        return state;
    }

    /// <summary>
    /// Looping is off so that the motion reaches an end, which Then waits for.
    /// </summary>
    public static AnimatorState Once(string name, Motion motion) => new(name, motion) { Loops = false };
}
