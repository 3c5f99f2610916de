namespace ZarnTrials;

/// <summary>One thing that people can do, played by setting the parameters of their animator.</summary>
/// <param name="Thing">Item in the right hand.</param>
/// <param name="Seconds">Time until the act starts again.</param>
/// <param name="Step">Delay between neighboring figures of the row, in seconds.</param>
/// <param name="Drive">Sets the animator's parameters, each frame.</param>
sealed record Act(string Name, HeldItem? Thing, float Seconds, float Step, Action<ActMoment> Drive);
