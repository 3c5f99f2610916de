namespace ZarnCharacter;

/// <summary>Who stands in it sees no farther than this.</summary>
public sealed class DarkZone : Zone
{
    public VisibilityType Type = VisibilityType.constant;
    public float DefaultValue = 4f,
        AlertValue = 10f;

    protected override string EnterMessage => "OnEnterDarkness";
    protected override string LeaveMessage => "OnLeaveDarkness";
}
