namespace ZarnCharacter.Graph;

/// <summary>
/// Lets a graph drive the character on its object. It thinks where the character is decided on; elsewhere only what it does is seen.
/// </summary>
public sealed class AIController : FigurePart, IHitListener, ICharacterHealthListener, IAlertReceiver
{
    static readonly Registry<AIController> running = new();

    /// <summary>May be exchanged while it runs.</summary>
    public Brain? Brain;

    [Runtime]
    public State State { get; } = new();

    /// <summary>Degrees from edge to edge, and metres.</summary>
    public float FieldOfView = 200f,
        ViewDistance = 40f;

    /// <summary>Degrees that its shots stray by, beyond what the gun does.</summary>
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
        (State.FieldOfView, State.ViewDistance) = (FieldOfView, ViewDistance);
        State.Setup(Brain, actor);
    }

    protected override void OnEnabled() => running.Add(this);

    protected override void OnDisabled() => running.Remove(this);

    protected override void OnFrame()
    {
        if (!IsDecidingHere)
            return;
        if (!ReferenceEquals(Brain.Alive(), State.Brain))
            State.Setup(Brain.Alive(), actor);
        if (actor && actor.Weapon.Gun is { } gun)
            gun.AddErrorThisFrame(AimError);
        if (!hasSpawned)
        {
            hasSpawned = true;
            TellAll(AIEvent.Spawned);
        }
        (State.FieldOfView, State.ViewDistance) = (FieldOfView, ViewDistance);
        State.Update();
    }

    public void OnHit(Hit hit) =>
        State.Feed(AIEvent.GetHit, new Value(hit.Position), new Value(hit.Normal), new Value(hit.Attacker), isHeard: false);

    public void OnDead() => TellAll(AIEvent.Dead);

    public void OnResurrect() => TellAll(AIEvent.Resurrected);

    public void Hear(GeneratedAlert alert) => State.Feed(alert);

    void TellAll(AIEvent happening)
    {
        var all = running.All;
        // Somebody may be switched off by what he hears.
        for (var i = all.Count - 1; i >= 0; i--)
            if (i < all.Count)
                all[i].State.Feed(happening, new Value(SceneObject), isHeard: false);
    }
}
