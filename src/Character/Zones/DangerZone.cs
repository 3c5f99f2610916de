namespace ZarnCharacter;

/// <summary>Nobody who thinks stays in it.</summary>
public sealed class DangerZone : Zone
{
    protected override string EnterMessage => "OnEnterDanger";
    protected override string LeaveMessage => "OnLeaveDanger";
}
