namespace ZarnCharacter;

/// <summary>An object that makes a noise, such as an alarm or a falling can.</summary>
public sealed class Alert : Component
{
    /// <summary>In meters.</summary>
    public float Range = 20f;

    /// <summary>Whether the alert is raised when the component is enabled.</summary>
    public bool AutoActivate = true;

    public AlertType Type = AlertType.Any;
    public bool IsHostile;

    /// <summary>The actor that caused the noise, unless this object is an actor itself.</summary>
    public BaseActor? Generator;

    [Runtime]
    BaseActor? actor;

    protected override void OnCreated() => actor = GetComponent<BaseActor>();

    protected override void OnEnabled()
    {
        if (AutoActivate)
            Activate();
    }

    public void Activate() =>
        Alerts.Broadcast(Transform.Position, Range, Type, IsHostile, SceneObject, actor.Alive() ?? Generator, isDirect: actor);
}
