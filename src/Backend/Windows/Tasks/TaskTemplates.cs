namespace Nimbo.UI;

public static class TaskTemplates
{
    public static ProfileTasksPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            ProfileTasksWindow = scenes.MakeWindowTemplate("Tasks window", static root =>
                ProfileTasksWindow.Add(ClosableWindow.Add(root, "TODAY", 1100f, 800f))
            ),
            TaskSlot = scenes.MakeWindowTemplate("Task", ProfileTasksUI.Build<ProfileTasksUI>),
        };
    }
}
