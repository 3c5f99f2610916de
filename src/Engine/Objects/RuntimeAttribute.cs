namespace ZarnEngine;

/// <summary>
/// Marks a field that <see cref="SceneObject.Instantiate{T}(T)"/> doesn't copy, because it belongs to the running object, not to its
/// design. On a class, it excludes all objects of that class, wherever they are held. Disposable objects and listeners are never copied.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class)]
public sealed class RuntimeAttribute : Attribute;
