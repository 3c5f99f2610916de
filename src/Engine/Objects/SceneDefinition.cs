namespace ZarnEngine;

/// <summary>Describes how to build a scene. The callbacks of its objects run only after <c>Build</c> has returned.</summary>
public sealed record SceneDefinition(string Name, Action Build);
