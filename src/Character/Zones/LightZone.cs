namespace ZarnCharacter;

/// <summary>Sets a minimum for how far characters inside it can see, even in the dark.</summary>
public sealed class LightZone : Zone
{
    public VisibilityType Type = VisibilityType.multiplier;
    public float Value = 1f;

    protected override string EnterMessage => "OnEnterLight";
    protected override string LeaveMessage => "OnLeaveLight";
}
