namespace ZarnCharacter.Graph;

/// <summary>The action is over in the frame in which it begins.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ImmediateAttribute : Attribute;
