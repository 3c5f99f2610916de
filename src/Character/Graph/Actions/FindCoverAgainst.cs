using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

/// <summary>Finds cover from which the character can fire at the enemy.</summary>
[Success("Found"), SuccessParameter("Object", ValueType.SceneObject), SuccessParameter("Position", ValueType.SceneObject)]
[Failure("Failed"), Immediate]
public sealed class FindCoverAgainst : FindEnemyCoverAction
{
    protected override bool Protects(Cover cover, Vector3 position, Vector3 enemy) =>
        AICoverUtil.IsValidCoverAgainst(cover, position, enemy);
}
