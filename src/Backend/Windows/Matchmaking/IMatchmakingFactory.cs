namespace Nimbo.UI;

public interface IMatchmakingFactory
{
    /// <summary>Opens the window that shows a match of this queue.</summary>
    SceneObject SpawnMatchmakingResult(NimboMatchmakingQueue queue);
}
