namespace Nimbo;

/// <summary>The chats that are open to everybody.</summary>
public enum ChatTitle
{
    GLOBAL,
    SERVER,
    REGIONAL,
}
