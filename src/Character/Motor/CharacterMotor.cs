namespace ZarnCharacter;

/// <summary>
/// Moves, animates, and arms one character on foot. The player, the AI, or a mission sets the inputs each frame. They take effect in the
/// late update, in the order defined in <c>CharacterMotor.Late.cs</c>.
/// </summary>
public sealed partial class CharacterMotor : CharacterComponent, IHitListener
{
    public bool IsAlive = true;

    /// <summary>Multiplier for the walking and running speed; 1 is normal.</summary>
    public float Speed = 1f;

    public float MoveMultiplier = 1f;
    public bool CanRun = true;
    public bool CanSprint = true;

    /// <summary>Distance below the soles, in meters, within which the ground still carries the character.</summary>
    public float GroundThreshold = 0.3f;

    /// <summary>
    /// Height above the ground, in meters, above which a character in the air counts as falling even before it reaches
    /// <see cref="FallingSpeed"/>.
    /// </summary>
    public float FallThreshold = 2f;

    /// <summary>Distance kept to obstacles while moving along a cover, in meters.</summary>
    public float ObstacleDistance = 0.05f;

    /// <summary>In m/s².</summary>
    public float Gravity = 10f;

    public float BloomMultiplier = 1f;

    /// <summary>
    /// Whether the player's shots go to the point that the camera looks at. Otherwise, they go parallel to the camera's view.
    /// </summary>
    public bool IsFiringFromCamera = true;

    public float ZoomErrorMultiplier = 0.75f;

    /// <summary>In meters.</summary>
    public float CrouchHeight = 1.5f;

    /// <summary>How quickly the legs follow a body that speeds up.</summary>
    public float AccelerationDamp = 1f;

    /// <summary>How quickly the legs follow a body that slows down.</summary>
    public float DeccelerationDamp = 3f;

    /// <summary>Steepest ground that the character can stand on, in degrees.</summary>
    public float MaxSlope = 60f;

    /// <summary>Multiplier for the damage that the character deals.</summary>
    public float DamageMultiplier = 1f;

    public bool FriendlyMeleeDamage;

    /// <summary>Whether the weapon is, or should be, in the hands.</summary>
    public bool IsEquipped = true;

    public WeaponDescription Weapon;
    public WeaponDescription[] Weapons = [];

    /// <summary>Weapon for empty hands. Most characters have none.</summary>
    public BaseMelee? Fists;

    public GrenadeSettings Grenade = new();
    public IKSettings IK = new();
    public CoverSettings CoverSettings = new();
    public ClimbSettings ClimbSettings = new();
    public ClimbSettings VaultSettings = new() { CollisionOff = 0.1f };
    public JumpSettings JumpSettings = new();
    public RollSettings RollSettings = new();
    public AimSettings AimSettings = new();
    public TurnSettings TurnSettings = new();
    public ShoulderSettings ShoulderSettings = new();
    public HitResponseSettings HitResponseSettings = new();

    /// <summary>Seconds before the player's character does anything, because the world is still loading.</summary>
    public float PlayerStartDelay = 3f;

    // ---- Signals ----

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

    // ---- Set by animation states while they play ----

    [Runtime]
    internal bool internalIsGrenadeAnimation;

    [Runtime]
    internal bool internalIsToolAnimation;

    /// <summary>True while the character gets into or out of a car: the animation moves the body, and the motor does nothing.</summary>
    [Runtime]
    public bool isGetInCar;

    [Runtime]
    public bool started;

    /// <summary>Whether the player controls this character.</summary>
    [Runtime]
    public bool isPlayer;
}
