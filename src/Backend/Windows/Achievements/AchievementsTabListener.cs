namespace Nimbo.UI;

/// <summary>Reports which tab is selected.</summary>
public sealed class AchievementsTabListener : TogglesListener<TasksState>
{
    protected override TasksState MeaningOf(SceneObject tab) => tab.GetComponent<AchievementsTab>()!.GetTabType();
}
