namespace ZarnEngine;

/// <summary>The components that receive physics step, frame or late-frame calls, each list in call order.</summary>
sealed class CallLists(Game game)
{
    readonly CallList steps = new(static c => c.OnPhysicsStep());
    readonly CallList frames = new(static c => c.OnFrame());
    readonly CallList lateFrames = new(static c => c.OnLateFrame());
    readonly List<Component> waitingForStart = [];
    readonly List<Component> starting = [];

    /// <summary>Called when a component is enabled.</summary>
    public void Add(Component component)
    {
        if ((component.State & ComponentState.Started) == 0)
            waitingForStart.Add(component);
    }

    /// <summary>Starts all components that were enabled for the first time, then those that they enable in turn, and so on.</summary>
    public void StartWaiting()
    {
        while (waitingForStart.Count > 0)
        {
            starting.AddRange(waitingForStart);
            waitingForStart.Clear();
            starting.Sort(CallList.Order);
            foreach (var component in starting)
            {
                if ((component.State & (ComponentState.On | ComponentState.Started)) != ComponentState.On || component.IsDestroyed)
                    continue;
                component.State |= ComponentState.Started;
                if ((component.Calls & CallKinds.PhysicsStep) != 0)
                    steps.Add(component);
                if ((component.Calls & CallKinds.Frame) != 0)
                    frames.Add(component);
                if ((component.Calls & CallKinds.LateFrame) != 0)
                    lateFrames.Add(component);
                game.Guard(component, static c => c.OnStart());
            }
            starting.Clear();
        }
    }

    public int Count => steps.Count + frames.Count + lateFrames.Count;

    public void RunPhysicsStep() => steps.Run();

    public void RunFrame() => frames.Run();

    public void RunLateFrame() => lateFrames.Run();
}
