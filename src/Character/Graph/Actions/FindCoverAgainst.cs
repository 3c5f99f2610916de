using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

/// <summary>From where the enemy can be fired at.</summary>
[Success("Found"), SuccessParameter("Object", ValueType.SceneObject), SuccessParameter("Position", ValueType.SceneObject)]
[Failure("Failed"), Immediate]
public sealed class FindCoverAgainst : FindEnemyCoverAction
{
    protected override bool Protects(Cover cover, Vector3 place, Vector3 enemy) => AICoverUtil.IsValidCoverAgainst(cover, place, enemy);
}
