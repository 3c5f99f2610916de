namespace Nimbo;

/// <summary>Chats that are open to everyone.</summary>
public enum ChatTitle
{
    GLOBAL,
    SERVER,
    REGIONAL,
}
