namespace ZarnCharacter.Graph;

/// <summary>
/// Lets a graph control the character on its object. The graph runs only on the peer that has authority over the character.
/// </summary>
public sealed class AIController : CharacterComponent, IHitListener, ICharacterHealthListener, IAlertReceiver
{
    static readonly Registry<AIController> running = new();

    /// <summary>Graph that controls the character. It can be replaced while it's running.</summary>
    public Brain? Brain;

    [Runtime]
    public State State { get; } = new();

    /// <summary>Full angle, in degrees.</summary>
    public float FieldOfView = 200f;

    /// <summary>In meters.</summary>
    public float ViewDistance = 40f;

    /// <summary>Additional error of the character's aim, in degrees.</summary>
    public float AimError = 2f;

    [Runtime]
    Actor? actor;

    [Runtime]
    bool hasSpawned;

    public static IReadOnlyList<AIController> All => running.All;

    public static AIController? Get(SceneObject? holder) => running.Get(holder);

    protected override void OnCreated()
    {
        base.OnCreated();
        actor = GetComponent<Actor>();
        if (!Brain)
            return;
        State.FieldOfView = FieldOfView;
        State.ViewDistance = ViewDistance;
        State.Setup(Brain, actor);
    }

    protected override void OnEnabled() => running.Add(this);

    protected override void OnDisabled() => running.Remove(this);

    protected override void OnFrame()
    {
        if (!HasAuthority)
            return;
        if (!ReferenceEquals(Brain.Alive(), State.Brain))
            State.Setup(Brain.Alive(), actor);
        if (actor && actor.Weapon.Gun is { } gun)
            gun.AddErrorThisFrame(AimError);
        if (!hasSpawned)
        {
            hasSpawned = true;
            NotifyAll(AIEvent.Spawned);
        }
        State.FieldOfView = FieldOfView;
        State.ViewDistance = ViewDistance;
        State.Update();
    }

    public void OnHit(Hit hit) =>
        State.Feed(AIEvent.GetHit, new Value(hit.Position), new Value(hit.Normal), new Value(hit.Attacker), isHeard: false);

    public void OnDead() => NotifyAll(AIEvent.Dead);

    public void OnResurrect() => NotifyAll(AIEvent.Resurrected);

    public void Hear(GeneratedAlert alert) => State.Feed(alert);

    void NotifyAll(AIEvent eventType)
    {
        var all = running.All;
        // A listener may disable itself or others, so the list can shrink.
        for (var i = all.Count - 1; i >= 0; i--)
            if (i < all.Count)
                all[i].State.Feed(eventType, new Value(SceneObject), isHeard: false);
    }
}
