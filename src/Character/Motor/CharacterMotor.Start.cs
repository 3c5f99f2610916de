using System.Numerics;

namespace ZarnCharacter;

public sealed partial class CharacterMotor
{
    /// <summary>Name of the companions that put their weapon away after the start.</summary>
    const string Friend = "Friend";

    /// <summary>Time after the start at which companions put their weapon away, in seconds.</summary>
    const float FriendUnequipDelay = 2f;

    const float FarAhead = 100f;

    /// <summary>
    /// Without friction, the character slides along walls and around tree trunks. It needs none on the ground, which the capsule never
    /// touches.
    /// </summary>
    static readonly PhysicsMaterial Slippery = new() { Name = "Clothes", Friction = 0f };

    static readonly Dictionary<Animator, CharacterMotor> byAnimator = [];

    [Runtime]
    CapsuleCollider capsule = null!;

    [Runtime]
    RigidBody body = null!;

    [Runtime]
    Animator animator = null!;

    [Runtime]
    BaseActor? actor;

    /// <summary>Height when standing, in meters.</summary>
    [Runtime]
    float defaultHeight;

    [Runtime]
    bool wasRegistered;

    [Runtime]
    ICharacterPhysicsListener[] physicsListeners = [];

    [Runtime]
    ICharacterWeaponChangeListener[] weaponChangeListeners = [];

    [Runtime]
    ICharacterZoomListener[] zoomListeners = [];

    [Runtime]
    ICharacterGunListener[] gunListeners = [];

    [Runtime]
    ICharacterSuccessfulHitListener[] successfulHitListeners = [];

    [Runtime]
    ICharacterToolListener[] toolListeners = [];

    [Runtime]
    ICharacterHeightListener[] heightListeners = [];

    [Runtime]
    ICharacterWalkListener[] walkListeners = [];

    [Runtime]
    ICharacterCoverListener[] coverListeners = [];

    [Runtime]
    ICharacterHealthListener[] healthListeners = [];

    [Runtime]
    ICharacterHitListener[] hitListeners = [];

    /// <summary>Returns the character that an animator belongs to.</summary>
    internal static CharacterMotor? Of(Animator animator) => byAnimator.GetValueOrDefault(animator);

    protected override void OnCreated() => isPlayer = GetComponent<IPlayerController>() is not null;

    protected override void OnStart()
    {
        if (isPlayer && PlayerStartDelay > 0f)
            CallLater(WaitStart, PlayerStartDelay);
        else
            WaitStart();
    }

    /// <exception cref="InvalidOperationException">A required component is missing.</exception>
    void WaitStart()
    {
        capsule = Need<CapsuleCollider>();
        body = Need<RigidBody>();
        animator = Need<Animator>();
        actor = GetComponent<BaseActor>();
        FindListeners();
        byAnimator[animator] = this;
        capsule.Material = Slippery;
        body.UseGravity = false;
        body.FrozenAxes = BodyAxes.TurnX | BodyAxes.TurnY | BodyAxes.TurnZ;

        if (!Weapon.IsNull && IsEquipped)
            HoldAtOnce(Weapon);
        defaultHeight = capsule.Center.Y + capsule.Height / 2f;
        gap = capsule.Center.Y - capsule.Height / 2f;
        currentHeight = defaultHeight;
        foreach (var listener in heightListeners)
            listener.OnStandingHeight(defaultHeight);
        foreach (var listener in heightListeners)
            listener.OnCurrentHeight(defaultHeight);
        StandingHeightChanged.Invoke(defaultHeight);
        CurrentHeightChanged.Invoke(defaultHeight);

        heading = Util.HorizontalAngle(Transform.Forward);
        bodyTarget = aimTarget = headTarget = Transform.Position + Transform.Forward * FarAhead;
        started = true;
        if (wasRegistered)
            // Register again, because the character's role in fights may have been set only after the first time.
            Characters.Register(this);
        if (GetComponent<ICharacterName>()?.CharacterName != Friend)
            return;
        hasTakenGrenade = false;
        CallLater(UnEquip, FriendUnequipDelay);
    }

    T Need<T>()
        where T : Component =>
        GetComponent<T>() ?? throw new InvalidOperationException($"{Name}: a figure on foot needs a {typeof(T).Name}.");

    void FindListeners()
    {
        physicsListeners = SceneObject.GetComponents<ICharacterPhysicsListener>();
        weaponChangeListeners = SceneObject.GetComponents<ICharacterWeaponChangeListener>();
        zoomListeners = SceneObject.GetComponents<ICharacterZoomListener>();
        gunListeners = SceneObject.GetComponents<ICharacterGunListener>();
        successfulHitListeners = SceneObject.GetComponents<ICharacterSuccessfulHitListener>();
        toolListeners = SceneObject.GetComponents<ICharacterToolListener>();
        heightListeners = SceneObject.GetComponents<ICharacterHeightListener>();
        walkListeners = SceneObject.GetComponents<ICharacterWalkListener>();
        coverListeners = SceneObject.GetComponents<ICharacterCoverListener>();
        healthListeners = SceneObject.GetComponents<ICharacterHealthListener>();
        hitListeners = SceneObject.GetComponents<ICharacterHitListener>();
    }

    protected override void OnEnabled()
    {
        if (IsAlive)
            Register(true);
    }

    protected override void OnDisabled() => Register(false);

    protected override void OnDestroyed()
    {
        if (animator is not null)
            byAnimator.Remove(animator);
    }

    void Register(bool isThere)
    {
        if (wasRegistered == isThere)
            return;
        wasRegistered = isThere;
        if (isThere)
            Characters.Register(this);
        else
            Characters.Unregister(this);
    }

    // ---- Calls from the game ----

    public void CharacterSpawned(Vector3 position) => Transform.Position = position + Vector3.UnitX * 2f;

    /// <summary>Makes the mission's companion stay where it is.</summary>
    public void Story1PoliceOfficeExit()
    {
        Log.Detail("Friend Story1PoliceOfficeExit");
        if (GetComponent<ICharacterName>()?.CharacterName != Friend)
            return;
        Log.Detail("Friend free");
        Enabled = false;
    }

    /// <summary>Puts the weapon away without giving it up.</summary>
    public void UnEquip() => IsEquipped = false;

    /// <summary>Plays one of the game's own animations by its trigger.</summary>
    public void OnCustomAction(string name)
    {
        if (!animator)
            return;
        IsPerformingCustomAction = true;
        animator.SetTrigger(name);
        customAction.Begin();
    }

    public void OnFinishCustomAction()
    {
        IsPerformingCustomAction = false;
        customAction.End();
    }

    [Runtime]
    readonly TimedAction customAction = new(1.5f);
}
