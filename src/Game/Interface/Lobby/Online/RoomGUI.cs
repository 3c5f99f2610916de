using Nimbo;

namespace ZarnStudios;

/// <summary>Lists the members of the player's room. The owner can start or close the room, and the others can leave it.</summary>
public sealed class RoomGUI : Component
{
    [Authored]
    public RectTransform playerList = null!;

    [Authored]
    public Button readyButton = null!;

    [Authored]
    public Button startButton = null!;

    [Authored]
    public Button cancelButton = null!;

    [Authored]
    public Button leaveButton = null!;

    [Runtime]
    public bool owner { get; private set; }

    static OnlineGameSpawner Matches => OnlineGameSpawner.Instance!;

    protected override void OnEnabled()
    {
        Hear(readyButton.OnClick, static () => Matches.RequestReadyChange());
        Hear(startButton.OnClick, static () => Matches.RequestStartMatch());
        Hear(cancelButton.OnClick, static () => Matches.RequestCancelMatch());
        Hear(leaveButton.OnClick, static () => Matches.RequestLeaveMatch());
    }

    public void RefreshRoomPlayers(PlayerInfo[] players)
    {
        TransformUtils.Clear(playerList);
        foreach (var player in players)
            PlayerGUI.Add(playerList).SetPlayerInfo(player);
    }

    public void SetOwner(bool isOwner)
    {
        owner = isOwner;
        cancelButton.SceneObject.SetActive(isOwner);
        startButton.SceneObject.SetActive(isOwner);
        leaveButton.SceneObject.SetActive(!isOwner);
    }
}
