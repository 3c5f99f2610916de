using System.Numerics;

namespace ZarnCharacter;

/// <summary>State of a character that matters in fights: side, health, alertness, height, and cover.</summary>
public class BaseActor : Component, ICharacterHeightListener, ICharacterHealthListener, ICharacterCoverListener
{
    /// <summary>Health reported by an actor that can't be hurt.</summary>
    const float InvulnerableHealth = 1e9f;

    /// <summary>Distance that the actor's destination must move, in meters, before the actor looks for cover there again.</summary>
    const float CoverCheckDistance = 1f;

    /// <summary>Search radius for cover around the actor's destination, in meters.</summary>
    const float CoverCheckRadius = 0.5f;

    /// <summary>Actors on the same side are friends.</summary>
    public int Side;

    public bool IsAggressive = true;

    /// <summary>Whether all others leave this actor alone, whatever its side.</summary>
    public bool TakesNoPart;

    [Runtime]
    bool hasStandingHeight;

    [Runtime]
    float standingHeight;

    [Runtime]
    float height;

    [Runtime]
    Cover? takenCover;

    [Runtime]
    Cover? potentialFutureCover;

    [Runtime]
    Cover? registeredCover;

    [Runtime]
    Vector3 potentialFutureCoverCheckPosition = new(float.PositiveInfinity);

    [Runtime]
    CharacterHealth? health;

    [Runtime]
    public bool IsAlive { get; private set; } = true;

    [Runtime]
    public bool IsAlerted { get; private set; }

    [Runtime]
    public Collider? Collider { get; private set; }

    [Runtime]
    public RigidBody? Body { get; private set; }

    /// <summary>The cover that the actor is in.</summary>
    public Cover? Cover => takenCover.Alive();

    public Vector3 RelativeStandingTopPosition => new(0f, hasStandingHeight ? standingHeight : height, 0f);
    public Vector3 RelativeTopPosition => new(0f, height, 0f);
    public Vector3 StandingTopPosition => Transform.Position + RelativeStandingTopPosition;
    public Vector3 TopPosition => Transform.Position + RelativeTopPosition;

    public float Health => health ? health.Health : InvulnerableHealth;
    public float HealthFraction => health ? health.Health / health.MaxHealth : 1f;

    protected override void OnCreated()
    {
        Body = GetComponent<RigidBody>();
        Collider = GetComponent<Collider>();
        health = GetComponent<CharacterHealth>();
        height = MeasureHeight();
    }

    protected override void OnEnabled() => Actors.Register(this);

    protected override void OnDisabled()
    {
        Actors.Unregister(this);
        registeredCover.Alive()?.UnregisterUser(this);
        registeredCover = null;
    }

    protected override void OnFrame() => height = MeasureHeight();

    // Measured from the feet, because the capsule of a character on foot ends above the ground.
    float MeasureHeight() =>
        Collider switch
        {
            CapsuleCollider capsule => capsule.Center.Y + capsule.Height / 2f,
            { IsDestroyed: false } other => other.Bounds.Size.Y,
            _ => 0f,
        };

    // ---- Notifications from the motor ----

    public virtual void OnStandingHeight(float standing) => (hasStandingHeight, standingHeight) = (true, standing);

    public virtual void OnCurrentHeight(float current) { }

    public virtual void OnDead() => IsAlive = false;

    public virtual void OnResurrect() => IsAlive = true;

    public virtual void OnAlerted() => IsAlerted = true;

    public virtual void OnEnterCover(Cover cover)
    {
        takenCover = cover;
        UpdateCoverRegistration();
    }

    public virtual void OnLeaveCover()
    {
        takenCover = null;
        UpdateCoverRegistration();
    }

    // ---- Claiming cover, to keep other actors from choosing the same place ----

    /// <summary>Claims the cover at the actor's destination.</summary>
    protected void UpdatePotentialFutureCover(Vector3 goal, bool isForced = false)
    {
        if (!isForced && Vector3.DistanceSquared(goal, potentialFutureCoverCheckPosition) < CoverCheckDistance * CoverCheckDistance)
            return;
        potentialFutureCoverCheckPosition = goal;
        potentialFutureCover = Cover.FindAt(goal, CoverCheckRadius);
        UpdateCoverRegistration();
    }

    protected void ForgetFutureCover()
    {
        potentialFutureCover = null;
        potentialFutureCoverCheckPosition = new(float.PositiveInfinity);
        UpdateCoverRegistration();
    }

    void UpdateCoverRegistration()
    {
        var now = takenCover.Alive() ?? potentialFutureCover.Alive();
        if (!ReferenceEquals(now, registeredCover))
            registeredCover.Alive()?.UnregisterUser(this);
        registeredCover = now;
        now?.RegisterUser(this, takenCover ? Transform.Position : potentialFutureCoverCheckPosition);
    }
}
