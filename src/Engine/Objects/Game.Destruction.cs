namespace ZarnEngine;

public sealed partial class Game
{
    readonly List<EngineObject> doomed = [];
    readonly List<(EngineObject Target, double Due)> doomedLater = [];

    internal void Destroy(EngineObject? target, float delaySeconds)
    {
        if (target is null || target.IsDestroyed)
            return;
        if (delaySeconds > 0f)
        {
            doomedLater.Add((target, Time.Now + delaySeconds));
            return;
        }
        MarkDestroyed(target);
        doomed.Add(target);
    }

    internal void DestroyNow(EngineObject? target)
    {
        if (target is null || target.IsDestroyed)
            return;
        MarkDestroyed(target);
        CompleteDestruction(target);
    }

    static void MarkDestroyed(EngineObject target)
    {
        if (target is Transform transform)
            throw new InvalidOperationException($"A transform can't be destroyed without its object ({transform.Name}).");
        target.MarkDestroyed();
    }

    /// <summary>Destroys everything that is due, including what the callbacks destroy in turn.</summary>
    void DestroyDue()
    {
        for (var i = doomedLater.Count - 1; i >= 0; i--)
        {
            if (!Time.IsDue(doomedLater[i].Due))
                continue;
            Destroy(doomedLater[i].Target, 0f);
            doomedLater.RemoveAt(i);
        }
        for (var i = 0; i < doomed.Count; i++)
            CompleteDestruction(doomed[i]);
        doomed.Clear();
    }

    void CompleteDestruction(EngineObject target)
    {
        if (target is SceneObject tree)
            tree.FinishDestruction();
        else if (target is Component component)
        {
            FinishDestruction(component);
            component.SceneObject.Remove(component);
        }
        else
            target.Release();
    }

    internal void FinishDestruction(Component component)
    {
        if ((component.State & ComponentState.On) != 0)
        {
            component.State &= ~ComponentState.On;
            Guard(component, static c => c.OnDisabled());
        }
        if ((component.State & ComponentState.Created) != 0)
        {
            component.State &= ~ComponentState.Created;
            Guard(component, static c => c.OnDestroyed());
        }
        if ((component.State & ComponentState.Released) != 0)
            return;
        component.State |= ComponentState.Released;
        Routines.StopAll(component);
        DelayedCalls.Cancel(component, null);
        component.Release();
    }
}
