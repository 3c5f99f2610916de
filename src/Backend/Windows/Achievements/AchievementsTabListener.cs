namespace Nimbo.UI;

/// <summary>Tells which tab was chosen.</summary>
public sealed class AchievementsTabListener : TogglesListener<TasksState>
{
    protected override TasksState MeaningOf(SceneObject tab) => tab.GetComponent<AchievementsTab>()!.GetTabType();
}
