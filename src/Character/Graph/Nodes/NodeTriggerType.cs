namespace ZarnCharacter.Graph;

public enum NodeTriggerType
{
    /// <summary>Has no condition of its own: the node decides when to take it.</summary>
    Basic = 0,

    Expression = 1,

    /// <summary>Waits for a custom trigger.</summary>
    Custom = 2,

    Event = 3,
}
