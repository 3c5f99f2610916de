using System.Collections;

namespace ZarnEngine;

/// <summary>
/// All running routines. Depending on what a routine waits for, it is resumed in the next frame, after the next physics step, or at
/// the end of the frame.
/// </summary>
sealed class RoutineList
{
    readonly List<Routine> running = [];

    public int Count => running.Count;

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

    /// <summary>Also stops the routine that this one waits for.</summary>
    public void Stop(Routine? routine)
    {
        if (routine is null || routine.IsDone)
            return;
        End(routine);
        if (routine.WaitsFor is Routine inner)
            Stop(inner);
    }

    public void StopAll(Component owner)
    {
        for (var i = 0; i < running.Count; i++)
            if (ReferenceEquals(running[i].Owner, owner))
                Stop(running[i]);
    }

    public void RunFrame()
    {
        var count = running.Count; // Routines started during the run have already done their first step.
        for (var i = 0; i < count; i++)
            if (IsDue(running[i]))
                Resume(running[i]);
        running.RemoveAll(static r => r.IsDone);
    }

    public void RunPhysicsStep() => ResumeWaitingFor(Wait.PhysicsStep);

    public void RunEndOfFrame() => ResumeWaitingFor(Wait.EndOfFrame);

    void ResumeWaitingFor(object moment)
    {
        var count = running.Count;
        for (var i = 0; i < count; i++)
            if (!running[i].IsDone && ReferenceEquals(running[i].WaitsFor, moment))
                Resume(running[i]);
    }

    static bool IsDue(Routine routine)
    {
        if (routine.IsDone || routine.WaitingSinceFrame == Time.Frame)
            return false;
        if (ReferenceEquals(routine.WaitsFor, Wait.PhysicsStep) || ReferenceEquals(routine.WaitsFor, Wait.EndOfFrame))
            return false;
        try
        {
            return routine.WaitsFor switch
            {
                IWaitable wait => wait.IsDone,
                Task task => task.IsCompleted,
                _ => true,
            };
        }
        catch (Exception e)
        {
            End(routine);
            Log.Exception(e, routine.Owner);
            return false;
        }
    }

    static void Resume(Routine routine)
    {
        try
        {
            do
            {
                routine.WaitsFor = null;
                if (!routine.Steps.MoveNext())
                {
                    End(routine);
                    break;
                }
                // The routine may have stopped itself.
                if (routine.IsDone)
                {
                    (routine.Steps as IDisposable)?.Dispose();
                    return;
                }
                var next = routine.Steps.Current;
                routine.WaitingSinceFrame = Time.Frame;
                routine.WaitsFor = next is IEnumerator steps ? routine.Owner.StartRoutine(steps) : next;
            } while (routine.WaitsFor is Routine { IsDone: true });
        }
        catch (Exception e)
        {
            End(routine);
            Log.Exception(e, routine.Owner);
        }
        if (routine.WaitsFor is Routine inner)
            inner.Continuation = routine;
        if (routine.IsDone && routine.Continuation is { IsDone: false } continuation && ReferenceEquals(continuation.WaitsFor, routine))
            Resume(continuation);
    }

    static void End(Routine routine)
    {
        routine.IsDone = true;
        try
        {
            (routine.Steps as IDisposable)?.Dispose();
        }
        catch (Exception e)
        {
            Log.Exception(e, routine.Owner);
        }
    }
}
