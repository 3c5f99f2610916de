namespace ZarnCharacter.Graph;

/// <summary>Marks an action that ends in the frame in which it starts.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ImmediateAttribute : Attribute;
