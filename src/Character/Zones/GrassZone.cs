namespace ZarnCharacter;

/// <summary>Who crouches in it sees no farther than this.</summary>
public sealed class GrassZone : Zone
{
    public VisibilityType Type = VisibilityType.constant;
    public float DefaultValue = 1f,
        AlertValue = 6f;

    protected override string EnterMessage => "OnEnterGrass";
    protected override string LeaveMessage => "OnLeaveGrass";
}
