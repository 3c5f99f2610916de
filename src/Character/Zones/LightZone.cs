namespace ZarnCharacter;

/// <summary>Who stands in it sees at least so far, also in the dark.</summary>
public sealed class LightZone : Zone
{
    public VisibilityType Type = VisibilityType.multiplier;
    public float Value = 1f;

    protected override string EnterMessage => "OnEnterLight";
    protected override string LeaveMessage => "OnLeaveLight";
}
