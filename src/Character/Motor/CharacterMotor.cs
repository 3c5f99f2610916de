namespace ZarnCharacter;

/// <summary>
/// Moves, animates and arms one figure on foot. Whoever drives it (hands, thoughts, the story) says each frame what it shall do by the
/// inputs; all of it happens in the late call, whose order stands in <c>CharacterMotor.Late.cs</c>.
/// </summary>
public sealed partial class CharacterMotor : FigurePart, IHitListener
{
    public bool IsAlive = true;

    /// <summary>Factor on all that it does; 1 is life.</summary>
    public float Speed = 1f;
    public float MoveMultiplier = 1f;
    public bool CanRun = true,
        CanSprint = true;

    /// <summary>Metres below the soles that count as standing, and from which on it falls.</summary>
    public float GroundThreshold = 0.3f,
        FallThreshold = 2f;

    /// <summary>Metres that are kept to what is in the way behind a cover.</summary>
    public float ObstacleDistance = 0.05f;

    /// <summary>m/s².</summary>
    public float Gravity = 10f;
    public float BloomMultiplier = 1f;

    /// <summary>Shots go where the camera looks, else where the gun points.</summary>
    public bool IsFiringFromCamera = true;
    public float ZoomErrorMultiplier = 0.75f;

    /// <summary>Metres.</summary>
    public float CrouchHeight = 1.5f;

    /// <summary>How fast legs follow the body that gets faster, and slower.</summary>
    public float AccelerationDamp = 1f,
        DeccelerationDamp = 3f;

    /// <summary>Degrees.</summary>
    public float MaxSlope = 60f;

    /// <summary>On what it does to others.</summary>
    public float DamageMultiplier = 1f;
    public bool FriendlyMeleeDamage;

    /// <summary>Holds the weapon in its hands, or is about to.</summary>
    public bool IsEquipped = true;
    public WeaponDescription Weapon;
    public WeaponDescription[] Weapons = [];

    /// <summary>What it strikes with while its hands are empty; most people don't.</summary>
    public BaseMelee? Fists;
    public GrenadeSettings Grenade = new();
    public IKSettings IK = new();
    public CoverSettings CoverSettings = new();
    public ClimbSettings ClimbSettings = new(),
        VaultSettings = new() { CollisionOff = 0.1f };
    public JumpSettings JumpSettings = new();
    public RollSettings RollSettings = new();
    public AimSettings AimSettings = new();
    public TurnSettings TurnSettings = new();
    public ShoulderSettings ShoulderSettings = new();
    public HitResponseSettings HitResponseSettings = new();

    /// <summary>Seconds that the player's figure waits before it does anything: the world is still coming.</summary>
    public float PlayerStartDelay = 3f;

    // ---- What it tells ----

    [Runtime]
    public Signal<float> StandingHeightChanged { get; } = new();

    [Runtime]
    public Signal<float> CurrentHeightChanged { get; } = new();

    [Runtime]
    public Signal WeaponChangeStarted { get; } = new();

    [Runtime]
    public Signal WeaponChanged { get; } = new();

    [Runtime]
    public Signal FireStarted { get; } = new();

    [Runtime]
    public Signal FireStopped { get; } = new();

    [Runtime]
    public Signal ReloadStarted { get; } = new();

    [Runtime]
    public Signal FullyLoaded { get; } = new();

    [Runtime]
    public Signal BulletLoaded { get; } = new();

    [Runtime]
    public Signal Pumped { get; } = new();

    [Runtime]
    public Signal<Hit> SuccessfullyHit { get; } = new();

    [Runtime]
    public Signal<Cover> EnteredCover { get; } = new();

    [Runtime]
    public Signal ExitedCover { get; } = new();

    [Runtime]
    public Signal Resurrected { get; } = new();

    [Runtime]
    public Signal Died { get; } = new();

    [Runtime]
    public Signal UsedTool { get; } = new();

    [Runtime]
    public Signal UsedToolAlternate { get; } = new();

    [Runtime]
    public Signal Jumped { get; } = new();

    [Runtime]
    public Signal Stepped { get; } = new();

    [Runtime]
    public Signal Landed { get; } = new();

    [Runtime]
    public Signal Zoomed { get; } = new();

    [Runtime]
    public Signal Unzoomed { get; } = new();

    [Runtime]
    public Signal Scoped { get; } = new();

    [Runtime]
    public Signal Unscoped { get; } = new();

    // ---- Set by the motions while they play ----

    [Runtime]
    internal bool internalIsGrenadeAnimation,
        internalIsToolAnimation;

    /// <summary>It is getting into a car or out: only the motions carry the body, and the motor does nothing.</summary>
    [Runtime]
    public bool isGetInCar;

    [Runtime]
    public bool started;

    /// <summary>A player's hands drive it.</summary>
    [Runtime]
    public bool isPlayer;
}
