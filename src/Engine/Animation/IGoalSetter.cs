namespace ZarnEngine;

/// <summary>A component next to an <see cref="Animator"/> that sets the goals of hands, feet and eyes each frame.</summary>
public interface IGoalSetter
{
    void SetGoals(Animator animator);
}
