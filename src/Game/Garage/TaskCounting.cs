using Rigwork;
using Rigwork.Base;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Counts what no single event tells: minutes of play, kilometres at the wheel, and how many parking levels were tried.</summary>
public sealed class TaskCounting : Component
{
    /// <summary>With the player's id behind it.</summary>
    const string TriedLevels = "ParkedThisWeek_";
    const float SecondsAMinute = 60f,
        MetresAKilometre = 1000f,
        KmhToMetresASecond = 1f / 3.6f;

    [Runtime]
    float seconds,
        metres;

    protected override void OnEnabled() => Hear(Events.Analytics.ParkCompleted, (level, _, _) => CountLevel(level));

    protected override void OnFrame()
    {
        if (!Nimbo.PlayFabClientAPI.IsClientLoggedIn())
            return;
        seconds += Time.UnscaledDelta;
        if (seconds >= SecondsAMinute)
        {
            seconds -= SecondsAMinute;
            Report(TaskManager.Tasks.play25min, TaskManager.Tasks.play125min);
        }
        if (ToolkitBehaviour.Manager.Alive()?.PlayerVehicle.Alive() is not { Enabled: true } car)
            return;
        metres += MathF.Abs(car.Stats.currentSpeed) * KmhToMetresASecond * Time.Delta;
        if (metres < MetresAKilometre)
            return;
        metres -= MetresAKilometre;
        Report(TaskManager.Tasks.drive5km, TaskManager.Tasks.drive25km);
    }

    static void Report(TaskManager.Tasks daily, TaskManager.Tasks weekly)
    {
        Events.Task.TaskCompleted.Call(daily, 1);
        Events.Task.TaskCompleted.Call(weekly, 1);
    }

    /// <summary>Each level once a week, also when the game was closed in between.</summary>
    static async void CountLevel(int level)
    {
        if (TaskManager.Instance.Alive() is not { } tasks || await tasks.FindWeekEnd() is not { } end)
            return;
        var key = TriedLevels + Nimbo.NimboModule.Get<Nimbo.NimboProfileModule>().ProfileID;
        var week = $"{end:yyyy-MM-dd}:";
        var tried = Game.Current.Preferences.GetString(key);
        if (!tried.StartsWith(week, StringComparison.Ordinal))
            tried = week;
        if (tried[week.Length..].Split(' ').Contains(level.ToString()))
            return;
        Game.Current.Preferences.SetString(key, $"{tried} {level}");
        Events.Task.TaskCompleted.Call(TaskManager.Tasks.allparking, 1);
    }
}
