namespace ZarnEngine;

/// <summary>How a scene is made. The build adds objects; none of their calls runs before it has returned.</summary>
public sealed record SceneDefinition(string Name, Action Build);
