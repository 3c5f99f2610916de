namespace Rigwork.Internal;

public static class ToolkitInfo
{
    /// <summary>Always true in a game: only an editor could leave the setup unfinished.</summary>
    public static bool IsSetupDone => true;
}
