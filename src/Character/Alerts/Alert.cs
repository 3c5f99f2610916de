namespace ZarnCharacter;

/// <summary>A thing that can be heard: an alarm, a falling tin.</summary>
public sealed class Alert : Component
{
    /// <summary>Metres.</summary>
    public float Range = 20f;

    /// <summary>As soon as it is switched on.</summary>
    public bool AutoActivate = true;
    public AlertType Type = AlertType.Any;
    public bool IsHostile;

    /// <summary>Who is to blame, unless the object is somebody itself.</summary>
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
