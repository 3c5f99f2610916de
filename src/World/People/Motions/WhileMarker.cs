namespace ZarnWorld;

/// <summary>A parameter that is set for as long as a state runs.</summary>
sealed class WhileMarker(string parameter) : StateMarker
{
    /// <summary>The feet stand on nothing that they could be kept on; trunk and arms belong to what the whole body does.</summary>
    public static readonly WhileMarker FeetFree = new(HumanMotions.FeetFree),
        UsesArms = new(HumanMotions.UsesArms),
        Lies = new(HumanMotions.Lies);

    public override void OnEntered(Animator animator) => animator.SetBool(parameter, true);

    public override void OnLeft(Animator animator) => animator.SetBool(parameter, false);
}
