using Nimbo;

namespace ZarnServices;

/// <summary>Whose tasks they are: keeps how far they have come, and gets what they pay.</summary>
interface ITaskKeeper
{
    int Level { get; }

    /// <summary>By which its days and weeks begin.</summary>
    PlayerTime Time { get; }
    T State<T>(string name)
        where T : new();
    void SaveState(string name, object state);

    /// <summary>What the task has ready and hasn't paid yet.</summary>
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
