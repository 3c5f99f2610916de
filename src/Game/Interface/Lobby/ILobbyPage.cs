namespace ZarnStudios;

/// <summary>A page that refreshes its content each time the player opens it.</summary>
public interface ILobbyPage
{
    void Init();
}
