namespace ZarnEngine;

/// <summary>
/// A field that belongs to the running object, not to its design: a copy starts with the default value.
/// All other fields are copied by <see cref="SceneObject.Instantiate{T}(T)"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class RuntimeAttribute : Attribute;
