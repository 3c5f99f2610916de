namespace ZarnCharacter.Graph;

/// <summary>One of the values that a success carries, in their order.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class SuccessParameterAttribute(string name, ValueType type) : Attribute
{
    public ValueDesc Value { get; } = new(name, type);
}
