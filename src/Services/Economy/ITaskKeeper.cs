using Nimbo;

namespace ZarnServices;

/// <summary>Owner of tasks, a player or a clan: stores the progress and receives the rewards.</summary>
interface ITaskKeeper
{
    int Level { get; }

    /// <summary>Clock that decides when the owner's days and weeks begin.</summary>
    PlayerTime Time { get; }
    T State<T>(string name)
        where T : new();
    void SaveState(string name, object state);

    /// <summary>Grants the task's rewards that are ready and haven't been granted yet.</summary>
    GrantRewardResult Give(NimboTask task);
}

sealed class PlayerTaskKeeper(PlayerCall call) : ITaskKeeper
{
    public int Level => Levels.Of(call, call.Player).CurrentLevel;
    public PlayerTime Time => PlayerTime.Of(call);

    public T State<T>(string name)
        where T : new() => call.State<T>(name);

    public void SaveState(string name, object state) => call.SaveState(name, state);

    public GrantRewardResult Give(NimboTask task) => Rewards.Grant(call, task.GetNotRewardedObject()!);
}
