namespace Nimbo.UI;

public static class TaskTemplates
{
    public static ProfileTasksPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            ProfileTasksWindow = scenes.MakeWindowTemplate("Tasks window", static root =>
                ProfileTasksWindow.Add(Kit.Panel(root, "Window").Sized(1100f, 800f).At(0.5f, 0.5f))),
            TaskSlot = scenes.MakeWindowTemplate("Task", ProfileTasksUI.Build<ProfileTasksUI>),
        };
    }
}
