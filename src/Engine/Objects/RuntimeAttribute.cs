namespace ZarnEngine;

/// <summary>
/// Marks a field that belongs to the running object, not to its design: a copy starts with the default value.
/// <see cref="SceneObject.Instantiate{T}(T)"/> copies all other fields. On a class, it keeps copies from taking over any object of that
/// class, wherever it is held. Disposable objects and listeners are always left out.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class)]
public sealed class RuntimeAttribute : Attribute;
