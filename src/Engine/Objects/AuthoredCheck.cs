/*
 * Walks the components of a scene or object tree, inactive ones included, and warns about required
 * authored fields that are null, destroyed or an empty string. Reflection results are kept per
 * component type, so later checks only read values.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace ZarnEngine;

/// <summary>Logs each authored field that newly built content has left empty.</summary>
static class AuthoredCheck
{
    static readonly ConcurrentDictionary<Type, (string Name, FieldInfo Field)[]> Known = new();

    public static void Run(Scene scene)
    {
        foreach (var root in scene.Roots)
            Run(root);
    }

    public static void Run(SceneObject tree)
    {
        // A field of a non-nullable value type passes even at 0, as its boxed value is never null.
        foreach (var component in tree.GetComponentsInChildren<Component>(includeInactive: true))
        foreach (var (name, field) in Known.GetOrAdd(component.GetType(), static t => [.. AuthoredFields(t)]))
            if (field.GetValue(component) is null or EngineObject { IsDestroyed: true } or "")
                Log.Warning($"{component.Name}: {component.GetType().Name}.{name} is not set.");
    }

    static IEnumerable<(string, FieldInfo)> AuthoredFields(Type component)
    {
        // Reflection omits private fields of base classes, so each level is searched on its own;
        // DeclaredOnly prevents duplicates.
        for (var type = component; type is not null && type != typeof(Component); type = type.BaseType)
            foreach (
                var field in type.GetFields(
                    BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly
                )
            )
                if (FieldAttributes.Find<AuthoredAttribute>(field) is { Optional: false })
                    yield return (field.Name.StartsWith('<') ? field.Name[1..field.Name.IndexOf('>')] : field.Name, field);
    }
}
