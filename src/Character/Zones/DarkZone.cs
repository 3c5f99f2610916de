namespace ZarnCharacter;

/// <summary>Limits how far characters inside it can see.</summary>
public sealed class DarkZone : Zone
{
    public VisibilityType Type = VisibilityType.constant;
    public float DefaultValue = 4f;
    public float AlertValue = 10f;

    protected override string EnterMessage => "OnEnterDarkness";
    protected override string LeaveMessage => "OnLeaveDarkness";
}
