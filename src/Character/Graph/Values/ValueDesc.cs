namespace ZarnCharacter.Graph;

/// <summary>Name and type of a value that an event, a result, or a custom trigger carries.</summary>
public readonly record struct ValueDesc(string Name, ValueType Type);
