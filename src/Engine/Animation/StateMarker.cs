namespace ZarnEngine;

/// <summary>Follows the progress of the state that it belongs to. No call is skipped, however long a frame is.</summary>
public abstract class StateMarker
{
    public virtual void OnEntered(Animator animator) { }

    /// <param name="share">Point in the state's cycle, 0 to 1. Each cycle ends with a call at 1.</param>
    public virtual void OnUpdated(Animator animator, float share) { }

    public virtual void OnLeft(Animator animator) { }
}
