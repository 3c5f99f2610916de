namespace ZarnEngine;

/// <summary>A listener kept as object and method, so that it can follow a copy.</summary>
sealed record WiredCall(Component Target, string Method)
{
    public void Invoke()
    {
        if (Target.IsDestroyed) return;
        if (!MethodsByName.Call(Target, Method)) Log.Error($"{Target.GetType().Name} has no method \"{Method}\" without arguments.");
    }
}
