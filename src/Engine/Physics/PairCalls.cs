namespace ZarnEngine;

/// <summary>Tells the objects and bodies of two colliders about each other.</summary>
static class PairCalls
{
    /// <summary>Also calls disabled components if their object is active, because some are enabled by this call.</summary>
    public static void Notify<T>(Collider collider, RigidBody? body, T argument, Action<Component, T> call)
    {
        Notify(collider.SceneObject, argument, call);
        if (body && !ReferenceEquals(body.SceneObject, collider.SceneObject))
            Notify(body.SceneObject, argument, call);
    }

    static void Notify<T>(SceneObject target, T argument, Action<Component, T> call)
    {
        // By index: a call may add or remove components.
        for (var i = 0; i < target.Components.Count; i++)
        {
            var component = target.Components[i];
            if (component.IsDestroyed || !target.ActiveInHierarchy || (component.State & ComponentState.Created) == 0)
                continue;
            try
            {
                call(component, argument);
            }
            catch (Exception e)
            {
                Log.Exception(e, component);
            }
        }
    }
}
