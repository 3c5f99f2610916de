namespace ZarnEngine;

/// <summary>One thing that a body can be doing.</summary>
public sealed class AnimatorState(string name, Motion motion)
{
    public string Name { get; } = name;
    public Motion Motion { get; } = motion;

    /// <summary>Begins anew at its end, else it holds its last pose.</summary>
    public bool Loops { get; init; } = true;
    public List<StateMarker> Markers { get; } = [];

    /// <summary>The first one that may be taken is.</summary>
    public List<AnimatorTransition> Transitions { get; } = [];
}
