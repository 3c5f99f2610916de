namespace ZarnCharacter;

/// <summary>A zone that AI characters don't stay in.</summary>
public sealed class DangerZone : Zone
{
    protected override string EnterMessage => "OnEnterDanger";
    protected override string LeaveMessage => "OnLeaveDanger";
}
