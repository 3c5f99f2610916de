using System.Collections;

namespace ZarnEngine;

/// <summary>All running routines, resumed at the three places of a frame where they can wait.</summary>
sealed class RoutineList
{
    readonly List<Routine> running = [];

    public Routine Start(Component owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        if (owner is not { IsDestroyed: false, SceneObject.ActiveInHierarchy: true })
        {
            Log.Error($"{owner.Name} is not active: its routine was not started.");
            routine.IsDone = true;
            return routine;
        }
        running.Add(routine);
        Resume(routine);
        return routine;
    }

    /// <summary>Stops what it waits for, too.</summary>
    public void Stop(Routine? routine)
    {
        if (routine is null || routine.IsDone) return;
        routine.IsDone = true;
        (routine.Steps as IDisposable)?.Dispose();
        if (routine.WaitsFor is Routine inner) Stop(inner);
    }

    public void StopAll(Component owner)
    {
        for (var i = 0; i < running.Count; i++)
            if (ReferenceEquals(running[i].Owner, owner)) Stop(running[i]);
    }

    public void RunFrame()
    {
        var frame = Time.Frame;
        Run(r => r.WaitingSinceFrame != frame && r.WaitsFor is null or IWaitable { IsDone: true });
        running.RemoveAll(static r => r.IsDone);
    }

    public void RunPhysicsStep() => Run(static r => r.WaitsFor is Wait.PhysicsStepWait);
    public void RunEndOfFrame() => Run(static r => r.WaitsFor is Wait.EndOfFrameWait);

    void Run(Func<Routine, bool> isOver)
    {
        var count = running.Count; // Those started during the run have had their first step already.
        for (var i = 0; i < count; i++)
        {
            var routine = running[i];
            if (!routine.IsDone && IsOver(routine, isOver)) Resume(routine);
        }
    }

    static bool IsOver(Routine routine, Func<Routine, bool> isOver)
    {
        try { return isOver(routine); }
        catch (Exception e) { Fail(routine, e); return false; }
    }

    static void Resume(Routine routine)
    {
        try
        {
            if (!routine.Steps.MoveNext()) { routine.IsDone = true; return; }
            var next = routine.Steps.Current;
            routine.WaitingSinceFrame = Time.Frame;
            routine.WaitsFor = next is IEnumerator steps ? routine.Owner.StartRoutine(steps) : next;
        }
        catch (Exception e) { Fail(routine, e); }
    }

    static void Fail(Routine routine, Exception e)
    {
        routine.IsDone = true;
        Log.Exception(e, routine.Owner);
    }
}
