namespace Nimbo.UI;

/// <summary>Beside a toggle: which achievements it shows.</summary>
public sealed class AchievementsTab : Component
{
    public TasksState TabType;

    public TasksState GetTabType() => TabType;
}
