using System.Numerics;

namespace ZarnCharacter;

/// <summary>
/// What keeps somebody alive. The server decides about it; others show a hit at once and are put right when they hear from it.
/// </summary>
[CallOrder(10)]
public sealed class CharacterHealth : FigurePart, IHitListener, ICharacterHealthListener
{
    /// <summary>What somebody has who was raised without any.</summary>
    const float Least = 0.001f;

    /// <summary>Seconds that a client believes in its own hits.</summary>
    const float BeliefSeconds = 1f;

    /// <summary>Seconds between a player's death and what the game makes of it.</summary>
    const float FailedDelay = 5f;

    /// <summary>By which two peers' clocks and lines may differ, seconds.</summary>
    const float LineSeconds = 1f;

    static readonly Registry<CharacterHealth> registry = new();

    public float Health = 100f,
        MaxHealth = 100f;

    /// <summary>A second.</summary>
    public float Regeneration;
    public float DamageMultiplier = 1f;
    public bool IsTakingDamage = true;

    /// <summary>Hits do harm; else only what is dealt by name.</summary>
    public bool IsRegisteringHits = true;

    /// <summary>Shown at death.</summary>
    public SceneObject? bloodPuddle;

    /// <summary>This game's player has been dead for a while.</summary>
    public static Signal<CharacterHealth> PlayerFailed { get; } = new();

    /// <summary>This game's player has lost health by it.</summary>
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

    /// <summary>None for a thing that can be broken.</summary>
    CharacterMotor? Motor => (motor ??= GetComponent<CharacterMotor>()).Alive();

    [Runtime]
    bool isDead;

    [Runtime]
    double diedAt;

    [Runtime]
    float previousHealth,
        sharedHealth,
        belief;

    /// <summary>His limbs are hit, one by one; his capsule lets shots through.</summary>
    public bool HasBodyParts => bodyParts.Count > 0;

    /// <summary>As the server has it.</summary>
    [Synced(Hook = nameof(OnSharedHealth))]
    public float SharedHealth
    {
        get => sharedHealth;
        set => Set(ref sharedHealth, value, bit: 1);
    }

    public static CharacterHealth? Get(SceneObject? holder) => registry.Get(holder);

    public static bool Contains(SceneObject? holder) => Get(holder) is not null;

    /// <summary>The health of whom a limb or a body belongs to.</summary>
    public static CharacterHealth? Of(SceneObject? part) => part ? part.GetComponentInParent<CharacterHealth>() : null;

    // ---- Limbs ----

    static readonly List<CharacterHealth> withBodyParts = [];

    /// <summary>Nobody's arms reach farther from his middle, metres.</summary>
    const float ArmLength = 1.3f;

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

    /// <summary>The limb that a ray meets first, if that is nearer than what it has met before.</summary>
    internal bool MeetsBody(Vector3 from, Vector3 direction, ref float distance, ref Met met)
    {
        var middle = Transform.Position + Vector3.UnitY;
        var ahead = Math.Clamp(Vector3.Dot(middle - from, direction), 0f, distance);
        if (Vector3.DistanceSquared(from + direction * ahead, middle) > ArmLength * ArmLength)
            return false;
        var hasMet = false;
        foreach (var part in bodyParts)
            hasMet |= part.Meets(from, direction, ref distance, ref met);
        return hasMet;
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
        if (Health < before && Motor is { isPlayer: true } && IsActingHere)
            PlayerHurt.Invoke(hit);
    }

    public void Deal(float damage)
    {
        // Who is on his way into a car belongs to it: nobody dies with a hand on the door.
        if (!(Health > 0f) || !IsTakingDamage || Motor is { isGetInCar: true })
            return;
        Health = Math.Clamp(Health - damage * DamageMultiplier, 0f, MaxHealth);
        if (!IsDecidingHere)
        {
            // Whether somebody dies is for the server to say.
            (Health, belief) = (MathF.Max(Health, Least), BeliefSeconds);
            TellChange();
            return;
        }
        TellChange();
        if (Health <= 0f)
            Fall();
    }

    public void Heal(float amount)
    {
        if (!IsDecidingHere)
            return;
        Health = Math.Clamp(Health + amount, 0f, MaxHealth);
        if (Health > 0f && isDead)
            Rise();
        if (!isDead)
            TellChange();
    }

    /// <summary>As healthy as at first, by whoever drives the figure: only after a death.</summary>
    public void RiseAgain()
    {
        if (IsDecidingHere)
            Heal(MaxHealth);
        else
            CmdRise();
    }

    [Command]
    public void CmdRise()
    {
        if (ToServer())
            return;
        if (isDead && Time.ExactNow - diedAt >= FailedDelay - LineSeconds)
            Heal(MaxHealth);
    }

    protected override void OnLateFrame()
    {
        if (IsDecidingHere)
        {
            if (!isDead && Regeneration > 0f)
                Health = MathF.Min(Health + Regeneration * Time.Delta, MaxHealth);
            if (IsShared)
                SharedHealth = Health;
        }
        else if (belief > 0f && (belief -= Time.Delta) <= 0f)
            Health = sharedHealth;
        TellChange();
    }

    void OnSharedHealth(float before, float now)
    {
        if (IsServer)
            return;
        (Health, belief) = (now, 0f);
        if (now <= 0f && !isDead)
            Fall();
        else if (now > 0f && isDead)
            Rise();
    }

    void Fall()
    {
        if (Motor is { } motor)
            motor.Die();
        else
            OnDead();
        bloodPuddle.Alive()?.SetActive(true);
    }

    void Rise()
    {
        if (Motor is { } motor)
            motor.Resurrect();
        else
            OnResurrect();
        bloodPuddle.Alive()?.SetActive(false);
    }

    void TellChange()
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
            Health = Least;
    }

    public void OnDead()
    {
        if (isDead)
            return;
        (isDead, Health, diedAt) = (true, 0f, Time.ExactNow);
        Died.Invoke();
        if (Motor is { isPlayer: true } && IsActingHere)
            CallLater(nameof(ShowFailed), FailedDelay);
    }

    void ShowFailed()
    {
        if (isDead)
            PlayerFailed.Invoke(this);
    }
}
