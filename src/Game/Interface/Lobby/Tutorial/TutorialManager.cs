namespace ZarnStudios;

/// <summary>Tells at start how far the first-run tutorial has come.</summary>
public sealed class TutorialManager : Component
{
    public static TutorialManager? Instance;

    protected override void OnCreated() => PersistentManager.Claim(ref Instance, this);

    protected override void OnStart() => Log.Detail("GetTutorialLevel : " + PrefManager._Instance!.GetTutorialLevel());
}
