namespace ZarnCharacter;

/// <summary>Lets an AI character hear alerts, which it passes to each <see cref="IAlertListener"/> on its object.</summary>
public sealed class AIListener : Component
{
    /// <summary>Multiplier for the range within which the character hears alerts. Values above 1 have no effect.</summary>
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
