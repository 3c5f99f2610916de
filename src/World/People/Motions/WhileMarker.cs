/*
 * Holds a bool parameter of the animator true from entering a state until leaving it, so that
 * transitions, also those of other layers, can test it.
 */
namespace ZarnWorld;

/// <summary>Sets a parameter for as long as a state runs.</summary>
sealed class WhileMarker(string parameter) : StateMarker
{
    public static readonly WhileMarker FeetFree = new(HumanMotions.FeetFree);
    public static readonly WhileMarker UsesArms = new(HumanMotions.UsesArms);
    public static readonly WhileMarker Lies = new(HumanMotions.Lies);

    public override void OnEntered(Animator animator) => animator.SetBool(parameter, true);

    public override void OnLeft(Animator animator) => animator.SetBool(parameter, false);
}
