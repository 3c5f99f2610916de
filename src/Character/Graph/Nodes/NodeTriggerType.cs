namespace ZarnCharacter.Graph;

public enum NodeTriggerType
{
    /// <summary>Taken only when its node says so.</summary>
    Basic = 0,
    Expression = 1,

    /// <summary>Waits for an author's signal.</summary>
    Custom = 2,
    Event = 3,
}
