namespace ZarnStudios;

/// <summary>Who else comes to the race, and how long it takes until it starts.</summary>
public sealed class WaitingScreenOnlinePanel : UISubPanel
{
    public static WaitingScreenOnlinePanel Add(Component canvas)
    {
        var page = LobbyLook.Page(canvas, "Waiting for players");
        return page.SceneObject.AddComponent<WaitingScreenOnlinePanel>().Hidden();
    }
}
