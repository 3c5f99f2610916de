namespace ZarnEngine;

/// <summary>Opens a web page in the player's browser.</summary>
public interface ILinkOpener
{
    void Open(string address);
}
