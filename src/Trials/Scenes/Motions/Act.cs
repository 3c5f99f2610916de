namespace ZarnTrials;

/// <summary>One thing that people can do, as told by the parameters of their motions.</summary>
/// <param name="Thing">In the right hand.</param>
/// <param name="Seconds">Until it begins again.</param>
/// <param name="Step">Seconds between two figures of the row.</param>
/// <param name="Drive">Sets the parameters of each frame.</param>
sealed record Act(string Name, HeldThing? Thing, float Seconds, float Step, Action<ActMoment> Drive);
