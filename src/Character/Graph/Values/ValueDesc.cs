namespace ZarnCharacter.Graph;

/// <summary>What somebody may expect in one place of a list.</summary>
public readonly record struct ValueDesc(string Name, ValueType Type);
