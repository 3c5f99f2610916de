using Nimbo;

namespace ZarnServices;

public sealed partial class BackendContent
{
    public ChatConfigData Chats { get; init; } = new();
    public ClanMetaData Clans { get; init; } = new() { RoleList = ClanRoles.Usual() };
    public ClanTaskData ClanTasks { get; init; } = new();
    public FriendsMetaData Friends { get; init; } = FriendsMetaData.Default();

    /// <summary>Letters that every player finds in the inbox.</summary>
    public List<NimboNotification> Letters { get; init; } = [];

    /// <summary>Statistics that grow with a task's points, by task ID.</summary>
    public Dictionary<string, string[]> StatisticsOf { get; init; } = [];

    public List<MatchmakingQueueConfig> Queues { get; init; } = [];
    public SimulatedPlayerContent SimulatedPlayers { get; init; } = new();
}
