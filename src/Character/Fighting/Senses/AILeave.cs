using System.Numerics;

namespace ZarnCharacter;

/// <summary>Lets an enemy go who is far enough away.</summary>
public sealed class AILeave : AIBase
{
    /// <summary>Metres.</summary>
    public float Distance = 60f;

    [Runtime]
    BaseActor? threat;

    public void OnThreat(BaseActor enemy) => threat = enemy;

    public void OnNoThreat() => threat = null;

    protected override void Think()
    {
        if (threat && Vector3.Distance(threat.Transform.Position, Transform.Position) >= Distance)
            Message("ToForget");
    }
}
