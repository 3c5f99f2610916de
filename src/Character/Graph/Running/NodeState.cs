namespace ZarnCharacter.Graph;

/// <summary>A node that a layer has entered and not left.</summary>
public struct NodeState
{
    /// <summary>Seconds since it was entered.</summary>
    public float Duration;
    public bool IsHolding;

    /// <summary>Seconds left to wait.</summary>
    public float Hold;
    public bool HasFinished;
    public ActionState Values;
}
