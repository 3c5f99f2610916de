using System.Numerics;

namespace ZarnCharacter;

/// <summary>Calls friends when the enemy comes near.</summary>
public sealed class AIRegrouperProximity : AIBaseRegrouper
{
    /// <summary>Metres.</summary>
    public float Distance = 20f;

    public void OnThreatPosition(Vector3 position)
    {
        if (Vector3.Distance(position, Transform.Position) < Distance)
            RegroupOnce();
    }
}
