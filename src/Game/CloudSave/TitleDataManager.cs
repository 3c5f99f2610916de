namespace ZarnStudios;

/// <summary>
/// The player's cloud save: his career, his current car, the looks and levels of every car, his character's looks.
/// Saves and loads are asked for by events of <see cref="Events.Common"/>; what was saved or loaded comes back by the
/// Saved events, so that one handler serves both.
/// </summary>
public sealed partial class TitleDataManager : Component
{
    public static TitleDataManager? Instance;

    readonly TurnQueue operations = new();

    /// <summary>True while nothing runs whose end somebody may wait for; also after failures.</summary>
    public bool titleDataCompleted => operations.Count == 0;

    protected override void OnCreated() => PersistentManager.Claim(ref Instance, this);

    /// <summary>False when it takes longer than anybody should wait.</summary>
    public Task<bool> WhenCompleted(EngineObject owner, float limitSeconds = 30f) =>
        Delay.Until(() => titleDataCompleted, limitSeconds, owner);

    /// <summary>Each has its ids to itself: the next one begins when it is over.</summary>
    async void InTurn(Func<Task> operation)
    {
        try
        {
            await operations.Run(operation);
        }
        catch (Exception e)
        {
            Log.Exception(e, this);
        }
    }

    protected override void OnEnabled()
    {
        HearCars();
        HearCharacter();
        HearStatistics();
        Hear(Events.Common.SaveCurrentCar, SaveCurrentCar);
        Hear(Events.Common.GetAllCustomizeData, GetAllCustomizeData);
        Hear(Events.Common.GetAllUpgradeData, GetAllUpgradeData);
        Hear(Events.Common.GetAllCharData, GetAllCharData);
    }
}
