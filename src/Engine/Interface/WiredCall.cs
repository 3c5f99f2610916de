using System.Reflection;

namespace ZarnEngine;

/// <summary>A listener kept as object and method, so that it can follow a copy.</summary>
sealed record WiredCall(Component Target, string Method)
{
    public void Invoke()
    {
        if (Target.IsDestroyed) return;
        var method = Target.GetType().GetMethod(Method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []);
        if (method is null) Log.Error($"{Target.GetType().Name} has no method \"{Method}\" without arguments.");
        else method.Invoke(Target, null);
    }
}
