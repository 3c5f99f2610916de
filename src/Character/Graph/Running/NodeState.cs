namespace ZarnCharacter.Graph;

/// <summary>State of a node that a layer has entered but not left.</summary>
public struct NodeState
{
    /// <summary>Time since the node was entered, in seconds.</summary>
    public float Duration;

    public bool IsHolding;

    /// <summary>Time until the node's action runs again, in seconds.</summary>
    public float Hold;

    public bool HasFinished;
    public ActionState Values;
}
