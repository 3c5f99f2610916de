using System.Collections.Concurrent;
using System.Reflection;

namespace ZarnEngine;

/// <summary>The repeated callbacks that a component's type overrides; determined once per type.</summary>
[Flags]
enum CallKinds
{
    None = 0,
    PhysicsStep = 1,
    Frame = 2,
    LateFrame = 4,
}

static class CallKindsOfTypes
{
    static readonly ConcurrentDictionary<Type, (CallKinds Calls, int Order)> Known = new();

    public static (CallKinds Calls, int Order) Of(Type type) => Known.GetOrAdd(type, static t =>
        {
            var calls = CallKinds.None;
            if (Overrides(t, nameof(Component.OnPhysicsStep)))
                calls |= CallKinds.PhysicsStep;
            if (Overrides(t, nameof(Component.OnFrame)))
                calls |= CallKinds.Frame;
            if (Overrides(t, nameof(Component.OnLateFrame)))
                calls |= CallKinds.LateFrame;
            return (calls, t.GetCustomAttribute<CallOrderAttribute>(inherit: true)?.Order ?? 0);
        });

    static bool Overrides(Type type, string method) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, [])!.DeclaringType
        != typeof(Component);
}
