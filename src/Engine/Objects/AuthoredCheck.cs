using System.Reflection;

namespace ZarnEngine;

/// <summary>Names every authored field of a freshly built scene that nobody has set.</summary>
static class AuthoredCheck
{
    public static void Run(Scene scene)
    {
        foreach (var root in scene.Roots)
            foreach (var component in root.GetComponentsInChildren<Component>(includeInactive: true))
                Check(component);
    }

    static void Check(Component component)
    {
        for (var type = component.GetType(); type != typeof(Component) && type is not null; type = type.BaseType)
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (field.GetCustomAttribute<AuthoredAttribute>() is not { Optional: false }) continue;
                if (field.GetValue(component) is null or EngineObject { IsDestroyed: true } or "")
                    Log.Warning($"{component.Name}: {type.Name}.{field.Name} is not set.");
            }
    }
}
