namespace ZarnStudios;

/// <summary>Opens a room for friends, or finds theirs.</summary>
public sealed class CustomPanel : UISubPanel
{
    public void HideAreas() { }

    public static CustomPanel Add(Component canvas) => LobbyLook.Page(canvas, "Custom").SceneObject.AddComponent<CustomPanel>().Hidden();
}
