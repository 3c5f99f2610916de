namespace ZarnCharacter;

/// <summary>Which of several enemies is fought.</summary>
public enum ThreatPriority
{
    Closest = 0,
    LeastHealth = 1,
    LeadersTarget = 2,
}
