using System.Numerics;

namespace ZarnCharacter;

/// <summary>
/// Health of a character or a destructible object. The server has authority over it: clients show their own hits at once, and correct the
/// health when they hear from the server.
/// </summary>
[CallOrder(10)]
public sealed class CharacterHealth : CharacterComponent, IHitListener, ICharacterHealthListener
{
    /// <summary>Minimum health while alive. It applies after a resurrection, and on clients, which can't decide on a death.</summary>
    const float MinHealth = 0.001f;

    /// <summary>How long a client shows the effect of its own hits without a confirmation, in seconds.</summary>
    const float PredictionSeconds = 1f;

    /// <summary>Time between the player's death and <see cref="PlayerFailed"/>, in seconds.</summary>
    const float FailedDelay = 5f;

    /// <summary>Tolerance for latency and clock differences between server and client, in seconds.</summary>
    const float LatencyTolerance = 1f;

    static readonly Registry<CharacterHealth> registry = new();

    public float Health = 100f;
    public float MaxHealth = 100f;

    /// <summary>Health per second.</summary>
    public float Regeneration;

    public float DamageMultiplier = 1f;
    public bool IsTakingDamage = true;

    /// <summary>Whether hits cause damage. If not, only direct calls of <see cref="Deal"/> do.</summary>
    public bool IsRegisteringHits = true;

    /// <summary>Shown while the character is dead.</summary>
    public SceneObject? bloodPuddle;

    /// <summary>Raised some time after the local player's death, unless the player has been resurrected.</summary>
    public static Signal<CharacterHealth> PlayerFailed { get; } = new();

    /// <summary>Raised when a hit has reduced the local player's health.</summary>
    public static Signal<Hit> PlayerHurt { get; } = new();

    [Runtime]
    public Signal Died { get; } = new();

    [Runtime]
    public Signal<float> Hurt { get; } = new();

    [Runtime]
    public Signal<float> Healed { get; } = new();

    [Runtime]
    public Signal<float> Changed { get; } = new();

    [Runtime]
    readonly List<BodyPartHealth> bodyParts = [];

    [Runtime]
    CharacterMotor? motor;

    /// <summary>Null for a destructible object.</summary>
    CharacterMotor? Motor => (motor ??= GetComponent<CharacterMotor>()).Alive();

    [Runtime]
    bool isDead;

    [Runtime]
    double diedAt;

    [Runtime]
    float previousHealth;

    [Runtime]
    float sharedHealth;

    [Runtime]
    float predictionTimer;

    /// <summary>Whether shots hit the character's individual limbs instead of its capsule.</summary>
    public bool HasBodyParts => bodyParts.Count > 0;

    /// <summary>The health on the server.</summary>
    [Synced(Hook = nameof(OnSharedHealth))]
    public float SharedHealth
    {
        get => sharedHealth;
        set => Set(ref sharedHealth, value, bit: 1);
    }

    public static CharacterHealth? Get(SceneObject? holder) => registry.Get(holder);

    public static bool Contains(SceneObject? holder) => Get(holder) is not null;

    /// <summary>Returns the health of the character that a limb or another part belongs to.</summary>
    public static CharacterHealth? Of(SceneObject? part) => part ? part.GetComponentInParent<CharacterHealth>() : null;

    // ---- Limbs ----

    static readonly List<CharacterHealth> withBodyParts = [];

    /// <summary>Radius around the middle of the body that contains all limbs, in meters.</summary>
    const float BodyRadius = 1.3f;

    internal static List<CharacterHealth> WithBodyParts => withBodyParts;

    internal void Add(BodyPartHealth part)
    {
        if (bodyParts.Count == 0)
            withBodyParts.Add(this);
        bodyParts.Add(part);
    }

    internal void Remove(BodyPartHealth part)
    {
        if (bodyParts.Remove(part) && bodyParts.Count == 0)
            withBodyParts.Remove(this);
    }

    /// <summary>Finds the first limb that a ray hits, if it is closer than the previous hit.</summary>
    internal bool RaycastBody(Vector3 from, Vector3 direction, ref float distance, ref ShotHit shotHit)
    {
        var middle = Transform.Position + Vector3.UnitY;
        var ahead = Math.Clamp(Vector3.Dot(middle - from, direction), 0f, distance);
        if (Vector3.DistanceSquared(from + direction * ahead, middle) > BodyRadius * BodyRadius)
            return false;
        var hasHit = false;
        foreach (var part in bodyParts)
            hasHit |= part.Raycast(from, direction, ref distance, ref shotHit);
        return hasHit;
    }

    protected override void OnCreated()
    {
        previousHealth = Health;
        registry.Add(this);
    }

    protected override void OnDestroyed() => registry.Remove(this);

    public void OnHit(Hit hit)
    {
        if (!IsRegisteringHits || Motor?.Blocks(hit) is true)
            return;
        var before = Health;
        Deal(hit.Damage);
        if (Health < before && Motor is { isPlayer: true } && IsControlledHere)
            PlayerHurt.Invoke(hit);
    }

    public void Deal(float damage)
    {
        // A character that is getting into a car can't be hurt, so it never dies halfway through the door.
        if (!(Health > 0f) || !IsTakingDamage || Motor is { isGetInCar: true })
            return;
        Health = Math.Clamp(Health - damage * DamageMultiplier, 0f, MaxHealth);
        if (!HasAuthority)
        {
            // Only the server decides whether a character dies.
            Health = MathF.Max(Health, MinHealth);
            predictionTimer = PredictionSeconds;
            RaiseChange();
            return;
        }
        RaiseChange();
        if (Health <= 0f)
            Die();
    }

    public void Heal(float amount)
    {
        if (!HasAuthority)
            return;
        Health = Math.Clamp(Health + amount, 0f, MaxHealth);
        if (Health > 0f && isDead)
            Resurrect();
        if (!isDead)
            RaiseChange();
    }

    /// <summary>
    /// Restores full health. The peer that controls the character can call this, but the server accepts it only some time after a death.
    /// </summary>
    public void RequestResurrection()
    {
        if (HasAuthority)
            Heal(MaxHealth);
        else
            CmdRise();
    }

    [Command]
    public void CmdRise()
    {
        if (ToServer())
            return;
        if (isDead && Time.ExactNow - diedAt >= FailedDelay - LatencyTolerance)
            Heal(MaxHealth);
    }

    protected override void OnLateFrame()
    {
        if (HasAuthority)
        {
            if (!isDead && Regeneration > 0f)
                Health = MathF.Min(Health + Regeneration * Time.Delta, MaxHealth);
            if (IsNetworked)
                SharedHealth = Health;
        }
        else if (predictionTimer > 0f && (predictionTimer -= Time.Delta) <= 0f)
            Health = sharedHealth;
        RaiseChange();
    }

    void OnSharedHealth(float before, float now)
    {
        if (IsServer)
            return;
        Health = now;
        predictionTimer = 0f;
        if (now <= 0f && !isDead)
            Die();
        else if (now > 0f && isDead)
            Resurrect();
    }

    void Die()
    {
        if (Motor is { } motor)
            motor.Die();
        else
            OnDead();
        bloodPuddle.Alive()?.SetActive(true);
    }

    void Resurrect()
    {
        if (Motor is { } motor)
            motor.Resurrect();
        else
            OnResurrect();
        bloodPuddle.Alive()?.SetActive(false);
    }

    void RaiseChange()
    {
        if (Health == previousHealth)
            return;
        var change = Health - previousHealth;
        previousHealth = Health;
        Changed.Invoke(Health);
        if (change > 0f)
            Healed.Invoke(change);
        else
            Hurt.Invoke(-change);
    }

    public void OnResurrect()
    {
        isDead = false;
        if (Health <= 0f)
            Health = MinHealth;
    }

    public void OnDead()
    {
        if (isDead)
            return;
        isDead = true;
        Health = 0f;
        diedAt = Time.ExactNow;
        Died.Invoke();
        if (Motor is { isPlayer: true } && IsControlledHere)
            CallLater(ShowFailed, FailedDelay);
    }

    void ShowFailed()
    {
        if (isDead)
            PlayerFailed.Invoke(this);
    }
}
