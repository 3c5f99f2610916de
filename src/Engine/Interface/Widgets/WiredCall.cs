namespace ZarnEngine;

/// <summary>A listener stored as an object and a method name, so that it can be transferred to a copy.</summary>
sealed record WiredCall(Component Target, string Method)
{
    /// <summary>Calls the method, with the argument if it takes one.</summary>
    public void Invoke(object? argument = null)
    {
        if (Target.IsDestroyed)
            return;
        if (!MethodsByName.Call(Target, Method, argument))
            Log.Error($"{Target.GetType().Name} has no method \"{Method}\" for this signal.");
    }
}
