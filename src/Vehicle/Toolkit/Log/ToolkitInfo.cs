namespace Rigwork.Internal;

public static class ToolkitInfo
{
    /// <summary>Only an editor could leave the setup unfinished; a game is always set up.</summary>
    public static bool IsSetupDone => true;
}
