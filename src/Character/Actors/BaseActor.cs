using System.Numerics;

namespace ZarnCharacter;

/// <summary>
/// Who somebody is in a fight: his side, whether he lives and is alarmed, how tall he stands, behind which cover.
/// </summary>
public class BaseActor : Component, ICharacterHeightListener, ICharacterHealthListener, ICharacterCoverListener
{
    /// <summary>Health of somebody who can't be hurt.</summary>
    const float Unhurtable = 1e9f;

    /// <summary>Metres that the goal moves before its cover is looked for anew.</summary>
    const float CoverCheckDistance = 1f,
        CoverCheckRadius = 0.5f;

    /// <summary>Those of equal sides are friends.</summary>
    public int Side;
    public bool IsAggressive = true;

    /// <summary>Nobody fights him, whatever his side.</summary>
    public bool TakesNoPart;

    [Runtime]
    bool hasStandingHeight;

    [Runtime]
    float standingHeight,
        height;

    [Runtime]
    Cover? takenCover,
        potentialFutureCover,
        registeredCover;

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

    /// <summary>The one he hides behind.</summary>
    public Cover? Cover => takenCover.Alive();

    public Vector3 RelativeStandingTopPosition => new(0f, hasStandingHeight ? standingHeight : height, 0f);
    public Vector3 RelativeTopPosition => new(0f, height, 0f);
    public Vector3 StandingTopPosition => Transform.Position + RelativeStandingTopPosition;
    public Vector3 TopPosition => Transform.Position + RelativeTopPosition;

    public float Health => health ? health.Health : Unhurtable;
    public float HealthFraction => health ? health.Health / health.MaxHealth : 1f;

    protected override void OnCreated()
    {
        (Body, Collider, health) = (GetComponent<RigidBody>(), GetComponent<Collider>(), GetComponent<CharacterHealth>());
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

    /// <summary>From his soles: a walker's capsule ends above the ground.</summary>
    float MeasureHeight() =>
        Collider switch
        {
            CapsuleCollider capsule => capsule.Centre.Y + capsule.Height / 2f,
            { IsDestroyed: false } other => other.Bounds.Size.Y,
            _ => 0f,
        };

    // ---- What the motor tells ----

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

    // ---- Others don't pick the place that he holds or walks to ----

    /// <summary>Looks for a cover where he is going.</summary>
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
