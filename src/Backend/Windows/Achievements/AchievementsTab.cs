namespace Nimbo.UI;

/// <summary>Stores which achievements a tab shows.</summary>
public sealed class AchievementsTab : Component
{
    public TasksState TabType;

    public TasksState GetTabType() => TabType;
}
