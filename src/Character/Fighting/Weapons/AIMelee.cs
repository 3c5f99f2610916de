using System.Numerics;

namespace ZarnCharacter;

/// <summary>Strikes whoever comes within reach.</summary>
public sealed class AIMelee : AIBase
{
    /// <summary>Degrees downwards for somebody who crouches.</summary>
    const float Down = 30f;

    /// <summary>Metres.</summary>
    public float Distance = 0.8f;

    protected override void Think()
    {
        if (Figure.Brain is not BaseBrain { CanSeeTheThreat: true, IsActualThreatPosition: true } brain || Motor is not { } motor)
            return;
        var place = brain.LastKnownThreatPosition;
        if (Vector3.Distance(place, Transform.Position) > Distance)
            return;
        Message("ToTurnAt", place);
        motor.InputMelee(place);
        motor.InputVerticalMeleeAngle(brain.Threat is Actor { Motor: { } his } && (his.IsCrouching || his.IsInLowCover) ? Down : 0f);
    }
}
