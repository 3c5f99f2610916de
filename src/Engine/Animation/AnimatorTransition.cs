namespace ZarnEngine;

/// <summary>A way into another state, open while all its conditions hold.</summary>
/// <param name="To">The state's name.</param>
/// <param name="Seconds">How long the two poses flow into each other.</param>
public sealed record AnimatorTransition(string To, float Seconds, params AnimatorCondition[] Conditions)
{
    /// <summary>Only within these shares of the state's round.</summary>
    public float From { get; init; }
    public float Till { get; init; } = 1f;

    /// <summary>Where in its round the other state begins.</summary>
    public float Into { get; init; }

    /// <summary>It was asked for, so it may also lead into its own state and begin that anew.</summary>
    public bool IsTriggered { get; } = Array.Exists(Conditions, static c => c.Kind == AnimatorConditionKind.Triggered);

    public bool IsOpen(Animator animator, float share)
    {
        if (share < From || share > Till)
            return false;
        foreach (var condition in Conditions)
            if (!condition.Holds(animator))
                return false;
        return true;
    }

    /// <summary>Triggers are used up by the way that they open.</summary>
    public void UseTriggers(Animator animator)
    {
        foreach (var condition in Conditions)
            if (condition.Kind == AnimatorConditionKind.Triggered)
                animator.ResetTrigger(condition.Parameter);
    }
}
