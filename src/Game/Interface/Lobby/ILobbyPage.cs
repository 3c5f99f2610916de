namespace ZarnStudios;

/// <summary>A page that fills itself anew each time the player opens it.</summary>
public interface ILobbyPage
{
    void Init();
}
