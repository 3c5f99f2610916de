using System.Collections;

namespace ZarnEngine;

/// <summary>
/// A piece of behavior on one scene object. Override the callbacks you need; the others cost nothing. Adding a component to an active
/// object calls <see cref="OnCreated"/> and <see cref="OnEnabled"/> immediately. On an inactive object, both wait for its first activation.
/// </summary>
public abstract partial class Component : EngineObject
{
    bool enabled = true;

    [Runtime]
    internal ComponentState State;

    [Runtime]
    internal CallKinds Calls;

    [Runtime]
    internal int Order;

    /// <summary>The object that this component belongs to.</summary>
    [Runtime]
    public SceneObject SceneObject { get; internal set; } = null!;

    public Transform Transform => SceneObject.Transform;

    public override string Name
    {
        get => SceneObject is null ? "" : SceneObject.Name;
        set => SceneObject.Name = value;
    }
    public string Tag
    {
        get => SceneObject.Tag;
        set => SceneObject.Tag = value;
    }

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;
            enabled = value;
            if (SceneObject is not null)
                SceneObject.RefreshEnabled(this);
        }
    }

    public bool IsActiveAndEnabled => enabled && !IsDestroyed && SceneObject is { IsDestroyed: false, ActiveInHierarchy: true };

    // ---- Callbacks, in the order of a component's life ----

    /// <summary>Called once, before all other callbacks, as soon as the object is active.</summary>
    protected internal virtual void OnCreated() { }

    protected internal virtual void OnEnabled() { }

    /// <summary>Called once, before the first step or frame callback.</summary>
    protected internal virtual void OnStart() { }

    /// <summary>Called every 0.02 s of game time, before the physics simulation.</summary>
    protected internal virtual void OnPhysicsStep() { }

    protected internal virtual void OnFrame() { }

    protected internal virtual void OnLateFrame() { }

    protected internal virtual void OnTriggerEnter(Collider other) { }

    protected internal virtual void OnTriggerExit(Collider other) { }

    protected internal virtual void OnCollisionEnter(Collision collision) { }

    protected internal virtual void OnCollisionExit(Collision collision) { }

    protected internal virtual void OnApplicationPause(bool paused) { }

    protected internal virtual void OnDisabled() { }

    protected internal virtual void OnDestroyed() { }

    // ---- Searches, starting at this component's object ----

    public T? GetComponent<T>()
        where T : class => SceneObject.GetComponent<T>();

    public T? GetComponentInParent<T>(bool includeInactive = false)
        where T : class => SceneObject.GetComponentInParent<T>(includeInactive);

    public T? GetComponentInChildren<T>(bool includeInactive = false)
        where T : class => SceneObject.GetComponentInChildren<T>(includeInactive);

    public T[] GetComponentsInChildren<T>(bool includeInactive = false)
        where T : class => SceneObject.GetComponentsInChildren<T>(includeInactive);

    /// <inheritdoc cref="SceneObject.SendMessage"/>
    public void SendMessage(string method, object? argument = null) => SceneObject.SendMessage(method, argument);

    // ---- Routines and delayed calls, which belong to this component ----

    /// <summary>
    /// Runs the routine up to its first yield before returning. It stops when the object is deactivated or the component destroyed.
    /// </summary>
    public Routine StartRoutine(IEnumerator steps) => Game.Current.Routines.Start(this, steps);

    public void StopRoutine(Routine? routine) => Game.Current.Routines.Stop(routine);

    public void StopAllRoutines() => Game.Current.Routines.StopAll(this);

    /// <summary>Calls the method after a delay in game seconds, even if the object is inactive by then, but not if it's destroyed.</summary>
    public void CallLater(Action method, float seconds) => Game.Current.DelayedCalls.Add(this, method, seconds, 0f);

    /// <summary>Like <see cref="CallLater"/>, and then again after each interval.</summary>
    public void CallRepeating(Action method, float seconds, float interval) =>
        Game.Current.DelayedCalls.Add(this, method, seconds, interval);

    /// <summary>Cancels the delayed calls of a method, or without one, all those of this component.</summary>
    public void CancelCalls(Action? method = null) => Game.Current.DelayedCalls.Cancel(this, method);
}
