namespace ZarnCharacter;

/// <summary>Limits how far crouching characters inside it can see.</summary>
public sealed class GrassZone : Zone
{
    public VisibilityType Type = VisibilityType.constant;
    public float DefaultValue = 1f;
    public float AlertValue = 6f;

    protected override string EnterMessage => "OnEnterGrass";
    protected override string LeaveMessage => "OnLeaveGrass";
}
