namespace Nimbo;

/// <summary>Gives each player a color from the chat's table until the game ends. Colors repeat when the table is used up.</summary>
public static class ChatColorFactory
{
    static ChatColors State => BackendRun.Current.ChatColors ??= new();

    public static Color GetProfileColor(string profileID) => State.Of(profileID);

    public static Color GetTagColor() => State.ChatData.TagTextColor;
}

sealed class ChatColors
{
    readonly Dictionary<string, Color> given = [];
    int next;

    public ChatColors() => ArrayUtils.Shuffle(ChatData.ColorTable);

    public ChatLocalConfig ChatData { get; } = NimboScriptable.Get<ChatLocalConfig>();

    public Color Of(string profileID)
    {
        if (!ChatData.UseUniqueColor || ChatData.ColorTable.Count == 0)
            return ChatData.DefaultTextColor;
        if (!given.TryGetValue(profileID, out var color))
            given[profileID] = color = ChatData.ColorTable[next++ % ChatData.ColorTable.Count];
        return color;
    }
}
