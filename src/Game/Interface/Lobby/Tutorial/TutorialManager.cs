namespace ZarnStudios;

/// <summary>Logs the tutorial's progress when the game starts.</summary>
public sealed class TutorialManager : Component
{
    public static TutorialManager? Instance;

    protected override void OnCreated() => PersistentManager.Claim(ref Instance, this);

    protected override void OnStart() => Log.Detail("GetTutorialLevel : " + PrefManager._Instance!.GetTutorialLevel());
}
