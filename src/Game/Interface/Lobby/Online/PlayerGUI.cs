namespace ZarnStudios;

/// <summary>One member of a room.</summary>
public sealed class PlayerGUI : Component
{
    [Authored]
    public TextLabel playerName = null!;

    public void SetPlayerInfo(PlayerInfo info)
    {
        playerName.Say("Player {0}", info.playerIndex + 1);
        playerName.Color = info.ready ? new(0f, 1f, 0f) : new(1f, 0f, 0f);
    }

    public static PlayerGUI Add(Component list)
    {
        var row = Kit.ListRow(list, "", icon: Icons.Person, name: "Player");
        return row.SceneObject.AddComponent<PlayerGUI>(p => p.playerName = row.GetComponentInChildren<TextLabel>(includeInactive: true)!);
    }
}
