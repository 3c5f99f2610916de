namespace ZarnCharacter.Graph;

/// <summary>A value that a failure carries. Several attributes define them in order.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class FailureParameterAttribute(string name, ValueType type) : Attribute
{
    public ValueDesc Value { get; } = new(name, type);
}
