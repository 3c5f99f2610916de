namespace ZarnEngine;

/// <summary>One thing that a body can do, such as walking.</summary>
public sealed class AnimatorState(string name, Motion motion)
{
    public string Name { get; } = name;
    public Motion Motion { get; } = motion;

    /// <summary>Whether the motion repeats. Otherwise, the body holds its last pose.</summary>
    public bool Loops { get; init; } = true;

    public List<StateMarker> Markers { get; } = [];

    /// <summary>In order of priority.</summary>
    public List<AnimatorTransition> Transitions { get; } = [];
}
