namespace ZarnEngine;

/// <summary>A named node in a scene's hierarchy that carries components.</summary>
public sealed partial class SceneObject : EngineObject
{
    readonly List<Component> components = [];
    bool activeSelf = true;
    int layer;

    /// <summary>Creates an object under a parent, or at the root of the scene.</summary>
    public SceneObject(string name = "New Object", Transform? parent = null)
        : this(name, parent, new Transform()) { }

    SceneObject(string name, Transform? parent, Transform transform)
        : this(transform)
    {
        Name = name;
        Place(parent is { IsDestroyed: false } ? parent : null);
        ActiveInHierarchy = ShouldBeActive;
        if (ActiveInHierarchy)
            Transform.State |= ComponentState.On;
    }

    /// <summary>Creates an object of the interface, whose transform is a <see cref="RectTransform"/>.</summary>
    public static SceneObject NewRect(string name, Transform? parent = null) => new(name, parent, new RectTransform());

    [Runtime]
    public Transform Transform { get; }

    [Runtime]
    public Scene Scene { get; internal set; } = null!;
    public string Tag { get; set; } = "";

    /// <summary>0 to 31; see <see cref="Layers"/> for their names.</summary>
    public int Layer
    {
        get => layer;
        set
        {
            if (value is < 0 or >= 32)
                throw new ArgumentOutOfRangeException(nameof(value), value, "A layer must be from 0 to 31.");
            if (layer == value)
                return;
            layer = value;
            foreach (var component in ComponentSpan)
                if (component is Collider { IsInWorld: true } collider)
                    Game.Current.Physics.FollowLayer(collider);
        }
    }

    public IReadOnlyList<Component> Components => components;

    /// <summary>The components, for looping without an allocation. None may be added or removed meanwhile.</summary>
    internal ReadOnlySpan<Component> ComponentSpan => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(components);

    /// <summary>The object's own switch. Whether it is really active depends on <see cref="ActiveInHierarchy"/>.</summary>
    public bool ActiveSelf => activeSelf;

    /// <summary>Whether this object and all its ancestors are switched on, and its scene is built.</summary>
    [Runtime]
    public bool ActiveInHierarchy { get; private set; }

    public void SetActive(bool active)
    {
        if (activeSelf == active)
            return;
        activeSelf = active;
        RefreshActive();
    }

    public T AddComponent<T>()
        where T : Component, new() => AddComponent<T>(null);

    /// <summary>
    /// Adds a component. <paramref name="setUp"/> runs before the component's <c>OnCreated</c>, which can therefore use the values that it
    /// sets.
    /// </summary>
    public T AddComponent<T>(Action<T>? setUp)
        where T : Component, new()
    {
        CheckCanAdd(typeof(T));
        var component = new T { SceneObject = this };
        setUp?.Invoke(component);
        Attach(component);
        if (ActiveInHierarchy)
            CreateAndEnable(component);
        return component;
    }

    void CheckCanAdd(Type type)
    {
        if (typeof(Transform).IsAssignableFrom(type))
            throw new InvalidOperationException("A transform comes with its object.");
        if (IsDestroyed)
            throw new InvalidOperationException($"{Name} was destroyed and can't get a {type.Name} anymore.");
    }

    /// <summary>
    /// Calls the named method on each component that has it, even if the component is disabled. Without an argument, a method with a
    /// parameter is called only if the parameter accepts null.
    /// </summary>
    public void SendMessage(string method, object? argument = null)
    {
        if (IsDestroyed)
            return;
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (component.IsDestroyed)
                continue;
            try
            {
                MethodsByName.Call(component, method, argument);
            }
            catch (Exception e)
            {
                Log.Exception(e, component);
            }
        }
    }

    internal void Attach(Component component)
    {
        (component.Calls, component.Order) = CallKindsOfTypes.Of(component.GetType());
        components.Add(component);
    }

    internal void Remove(Component component) => components.Remove(component);

    // ---- Activation ----

    const int MaxSpareCapacity = 256;

    [ThreadStatic]
    static List<SceneObject>? spareList;

    bool ShouldBeActive => activeSelf && (Transform.Parent is { } parent ? parent.SceneObject.ActiveInHierarchy : !Scene.IsHeld);

    /// <summary>
    /// Updates the state of the whole tree first, and then runs the callbacks, parents before children. Every callback sees the final
    /// state, wherever it looks.
    /// </summary>
    internal void RefreshActive()
    {
        if (ShouldBeActive != ActiveInHierarchy)
            RefreshActive([this]);
    }

    internal static void RefreshActive(ReadOnlySpan<SceneObject> trees)
    {
        // Effects are switched many times per second, so the list is reused. If a callback switches another object, that call makes a list
        // of its own.
        var changed = spareList ?? [];
        spareList = null;
        foreach (var tree in trees)
            tree.MarkActive(changed);
        foreach (var one in changed)
            one.RunActivationCalls();
        changed.Clear();
        if (changed.Capacity <= MaxSpareCapacity)
            spareList = changed;
    }

    void MarkActive(List<SceneObject> changed)
    {
        var now = ShouldBeActive;
        if (now == ActiveInHierarchy)
            return;
        ActiveInHierarchy = now;
        changed.Add(this);
        for (var i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.MarkActive(changed);
    }

    void RunActivationCalls()
    {
        // By index, because a callback may add or remove components.
        for (var i = 0; i < components.Count; i++)
        {
            if (IsDestroyed)
                return;
            if (ActiveInHierarchy)
                CreateAndEnable(components[i]);
            else
                Disable(components[i]);
        }
    }

    internal void RefreshEnabled(Component component)
    {
        // Not created yet: the callbacks follow when the component is added or its object first becomes active.
        if ((component.State & ComponentState.Created) == 0)
            return;
        if (component.Enabled && ActiveInHierarchy)
            CreateAndEnable(component);
        else
            Disable(component);
    }

    static void CreateAndEnable(Component component)
    {
        if (component.IsDestroyed)
            return;
        var game = Game.Current;
        if ((component.State & ComponentState.Created) == 0)
        {
            component.State |= ComponentState.Created;
            game.Guard(component, static c => c.OnCreated());
        }
        if (!component.IsActiveAndEnabled || (component.State & ComponentState.On) != 0)
            return;
        component.State |= ComponentState.On;
        game.Calls.Add(component);
        game.Guard(component, static c => c.OnEnabled());
    }

    static void Disable(Component component)
    {
        if ((component.State & ComponentState.On) == 0)
        {
            if (!component.SceneObject.ActiveInHierarchy)
                Game.Current.Routines.StopAll(component);
            return;
        }
        component.State &= ~ComponentState.On;
        Game.Current.Guard(component, static c => c.OnDisabled());
        component.EndSubscriptions();
        // Disabling only the component leaves its routines running; deactivating the object stops them.
        if (!component.SceneObject.ActiveInHierarchy)
            Game.Current.Routines.StopAll(component);
    }

    // ---- Destruction, called by the game ----

    internal override void MarkDestroyed()
    {
        base.MarkDestroyed();
        foreach (var component in components)
            component.MarkDestroyed();
        for (var i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.MarkDestroyed();
    }

    internal void FinishDestruction()
    {
        for (var i = Transform.ChildCount - 1; i >= 0; i--)
            Transform.GetChild(i).SceneObject.FinishDestruction();
        ActiveInHierarchy = false;
        for (var i = 0; i < components.Count; i++)
            Game.Current.FinishDestruction(components[i]);
        components.Clear();
        Transform.Detach();
        Scene.RemoveRoot(this);
    }
}
