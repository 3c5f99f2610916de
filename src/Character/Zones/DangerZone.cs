namespace ZarnCharacter;

/// <summary>A zone in which AI characters count as being in danger.</summary>
public sealed class DangerZone : Zone
{
    protected override string EnterMessage => "OnEnterDanger";
    protected override string LeaveMessage => "OnLeaveDanger";
}
