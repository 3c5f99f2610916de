/*
 * Plugs the hiding test IsValidCoverFrom into the enemy-cover search of its base class.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

/// <summary>Finds cover to hide from the enemy.</summary>
[Success("Found"), SuccessParameter("Object", ValueType.SceneObject), SuccessParameter("Position", ValueType.SceneObject)]
[Failure("Failed"), Immediate]
public sealed class FindCoverFrom : FindEnemyCoverAction
{
    /// <summary>
    /// Raises the base default of 30, so cover farther from the enemy still qualifies.
    /// </summary>
    public FindCoverFrom() => MaxEnemyDistance = new(90f);

    protected override bool Protects(Cover cover, Vector3 position, Vector3 enemy) => AICoverUtil.IsValidCoverFrom(cover, position, enemy);
}
