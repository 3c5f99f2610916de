namespace ZarnCharacter.Graph;

/// <summary>One of the values that a failure carries, in their order.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class FailureParameterAttribute(string name, ValueType type) : Attribute
{
    public ValueDesc Value { get; } = new(name, type);
}
