namespace ZarnEngine;

/// <summary>A component beside an <see cref="Animator"/> that tells it each frame where hands, feet and eyes shall go.</summary>
public interface IGoalSetter
{
    void SetGoals(Animator animator);
}
