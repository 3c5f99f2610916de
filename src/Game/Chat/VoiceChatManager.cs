namespace ZarnStudios;

/// <summary>Starts the lobby's chat service. The only instance survives scene loads and hard resets.</summary>
public sealed class VoiceChatManager : Component
{
    static VoiceChatManager? instance;

    public static VoiceChatManager Instance
    {
        get
        {
            if (instance == null)
                instance = SceneObject.FindFirst<VoiceChatManager>() ?? new SceneObject("Voice chat").AddComponent<VoiceChatManager>();
            Game.Current.Scenes.KeepAcrossLoads(instance.SceneObject);
            return instance;
        }
    }

    protected override void OnCreated()
    {
        if (instance == null)
            instance = this;
        if (ReferenceEquals(instance, this))
            return;
        Log.Warning("There is a second voice chat manager; it was destroyed.");
        Destroy(SceneObject);
    }

    /// <summary>Throws a <see cref="ChatRefusal"/> if it fails.</summary>
    public Task InitializeAsync(string playerName) => Game.Current.Outside.VoiceChat!.Initialize(playerName);
}
