namespace Nimbo.UI;

/// <summary>Shows the players of a match.</summary>
public interface IMatchmakingPreview
{
    void Draw(NimboStartMatchResult match);
}
