namespace ZarnEngine;

public enum AnimatorConditionKind
{
    Above,
    Below,
    True,
    False,
    Triggered,
}

public readonly record struct AnimatorCondition(string Parameter, AnimatorConditionKind Kind, float Value = 0f)
{
    public bool Holds(Animator animator) =>
        animator.GetFloat(Parameter) is var now
        && Kind switch
        {
            AnimatorConditionKind.Above => now > Value,
            AnimatorConditionKind.Below => now < Value,
            AnimatorConditionKind.False => now == 0f,
            _ => now != 0f,
        };
}
