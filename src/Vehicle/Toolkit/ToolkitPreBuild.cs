namespace Rigwork.Internal;

/// <summary>Runs once when a game starts, before its first scene.</summary>
public static class ToolkitPreBuild
{
    public static void OnLoad()
    {
        ToolkitSettings.LoadData(true);
        if (!ToolkitInfo.IsSetupDone)
            ToolkitDebug.Error("Setup is not done!", true);
        else if (ToolkitSettings.HasInternalErrors)
            ToolkitDebug.Error("We have had some internal errors", true);
    }
}
