using System.Numerics;

namespace ZarnCharacter;

/// <summary>What somebody does until something happens.</summary>
public sealed class AIStartSettings
{
    /// <summary>Walks back to where he began when there is nothing to do.</summary>
    public bool ReturnOnIdle;
    public AIStartMode Mode = AIStartMode.patrol;

    /// <summary>What he searches or investigates first.</summary>
    public Vector3 Position;
}
