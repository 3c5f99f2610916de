namespace ZarnEngine;

/// <summary>A transition to another state, open while all its conditions hold.</summary>
/// <param name="To">Name of the other state.</param>
/// <param name="Seconds">Duration of the cross-fade.</param>
public sealed record AnimatorTransition(string To, float Seconds, params AnimatorCondition[] Conditions)
{
    /// <summary>Point in the state's cycle from which the transition is open, 0 to 1.</summary>
    public float From { get; init; }

    /// <summary>Point in the state's cycle until which the transition is open, 0 to 1.</summary>
    public float Until { get; init; } = 1f;

    /// <summary>Point in the target state's cycle at which that state starts, 0 to 1.</summary>
    public float Into { get; init; }

    /// <summary>Whether the transition needs a trigger. Only such transitions may restart the current state.</summary>
    public bool IsTriggered { get; } = Array.Exists(Conditions, static c => c.Kind == AnimatorConditionKind.Triggered);

    public bool IsOpen(Animator animator, float share)
    {
        if (share < From || share > Until)
            return false;
        foreach (var condition in Conditions)
            if (!condition.Holds(animator))
                return false;
        return true;
    }

    /// <summary>Resets the triggers that opened this transition.</summary>
    public void UseTriggers(Animator animator)
    {
        foreach (var condition in Conditions)
            if (condition.Kind == AnimatorConditionKind.Triggered)
                animator.ResetTrigger(condition.Parameter);
    }
}
