/*
 * Raises a bool parameter on entry and clears it on leaving; a marker holds just the parameter's
 * name, so one static instance can serve many animators.
 */
namespace ZarnWorld;

/// <summary>Sets a parameter for as long as a state runs.</summary>
sealed class ParameterMarker(string parameter) : StateMarker
{
    public static readonly ParameterMarker FeetFree = new(HumanMotions.FeetFree);
    public static readonly ParameterMarker UsesArms = new(HumanMotions.UsesArms);
    public static readonly ParameterMarker Lies = new(HumanMotions.Lies);

    public override void OnEntered(Animator animator) => animator.SetBool(parameter, true);

    public override void OnLeft(Animator animator) => animator.SetBool(parameter, false);
}
