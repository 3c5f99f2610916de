namespace ZarnEngine;

/// <summary>
/// A field that belongs to the running object, not to its design: a copy starts with the default value.
/// All other fields are copied by <see cref="SceneObject.Instantiate{T}(T)"/>. On a class: no copy takes over any
/// object of it, wherever it is held. Disposable objects and listeners are left out by themselves.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class)]
public sealed class RuntimeAttribute : Attribute;
