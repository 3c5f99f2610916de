using Nimbo.Core;

namespace Nimbo.UI;

public sealed partial class ProfileTasksWindow
{
    const int Rows = 10;
    const float CountdownHeight = 44f;

    /// <summary>
    /// Adds the list of daily tasks and the list of weekly tasks in the same place, with the countdown above them. Together, they fill
    /// their parent.
    /// </summary>
    public static ProfileTasksWindow Add(Component parent, string name = "Tasks")
    {
        var window = Kit.Area(parent, name).Filling();
        var countdown = Kit.Caption(window, "", "Countdown").Sized(500f, CountdownHeight).At(0f, 1f, 8f);
        countdown.HasEvenDigits = true;
        countdown.SceneObject.AddComponent<CountdownLabel>();
        var (daily, weekly) = (AddList(window, "Daily"), AddList(window, "Weekly"));
        var failed = Kit.Column(window, "Failed").Sized(480f, 150f).At(0.5f, 0.5f);
        Kit.Text(failed, "Couldn't load the tasks.", Sizes.Body, alignment: TextAlignment.Middle);
        var again = Kit.Button(failed, "Try again", icon: Icons.Refresh);
        failed.Hidden();
        var made = window.SceneObject.AddComponent<ProfileTasksWindow>(w =>
        {
            w.Scroller = daily;
            w.ScrollerWeekly = weekly;
            w.ResetDateTitle = countdown;
            w.Failed = failed.SceneObject;
        });
        again.Calls(made, nameof(LoadAndShowDailyTasks));
        return made;
    }

    static TasksScroller AddList(Component window, string name) =>
        Kit.List(window, name, 14f).Filling(0f, 0f, 0f, CountdownHeight).Rows<TasksScroller>(Rows);
}
