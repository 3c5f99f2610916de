namespace ZarnEngine;

/// <summary>Sits on a state and hears how it goes. However long a frame is, none of the calls is left out.</summary>
public abstract class StateMarker
{
    public virtual void OnEntered(Animator animator) { }

    /// <param name="share">How far the state's round is, 0..1; each round ends with a call at 1.</param>
    public virtual void OnUpdated(Animator animator, float share) { }

    public virtual void OnLeft(Animator animator) { }
}
