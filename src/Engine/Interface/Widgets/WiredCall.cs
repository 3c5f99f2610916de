namespace ZarnEngine;

/// <summary>A listener kept as object and method, so that it can follow a copy.</summary>
sealed record WiredCall(Component Target, string Method)
{
    /// <summary>With the argument, if the method takes one.</summary>
    public void Invoke(object? argument = null)
    {
        if (Target.IsDestroyed)
            return;
        if (!MethodsByName.Call(Target, Method, argument))
            Log.Error($"{Target.GetType().Name} has no method \"{Method}\" for this signal.");
    }
}
