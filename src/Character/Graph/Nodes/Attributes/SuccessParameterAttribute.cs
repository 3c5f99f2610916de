namespace ZarnCharacter.Graph;

/// <summary>A value that a success carries. Several attributes define them in order.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class SuccessParameterAttribute(string name, ValueType type) : Attribute
{
    public ValueDesc Value { get; } = new(name, type);
}
