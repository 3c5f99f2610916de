namespace ZarnCharacter;

/// <summary>Ears.</summary>
public sealed class AIListener : Component
{
    /// <summary>Multiplies the range of everything, never beyond that range.</summary>
    public float Hearing = 1f;

    [Runtime]
    IAlertListener[] listeners = [];

    protected override void OnCreated() => listeners = SceneObject.GetComponents<IAlertListener>();

    protected override void OnEnabled() => AIListeners.Register(this);

    protected override void OnDisabled() => AIListeners.Unregister(this);

    public void Hear(GeneratedAlert alert)
    {
        foreach (var listener in listeners)
            listener.OnAlert(alert);
    }
}
