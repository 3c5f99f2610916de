namespace Nimbo.UI;

/// <summary>Shows who was matched.</summary>
public interface IMatchmakingPreview
{
    void Draw(NimboStartMatchResult match);
}
