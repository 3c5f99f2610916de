using System.Numerics;

namespace ZarnCharacter;

/// <summary>
/// A gun. The motor of who holds it says each frame whether it shall fire; then it does so by itself, as fast as it can.
/// </summary>
[CallOrder(20)]
public abstract partial class BaseGun : FigurePart
{
    public WeaponType Type;

    /// <summary>Degrees of the camera's view through the scope.</summary>
    public float Zoom = 30f;

    /// <summary>Seen in place of the crosshair while it is aimed; most guns have none.</summary>
    public Sprite? Scope;

    /// <summary>Shots a second.</summary>
    public float Rate = 7f;
    public int BulletsPerShot = 1;

    /// <summary>However many bullets fly: a shotgun's shell holds several.</summary>
    public bool ConsumeSingleBulletPerShot = true;

    /// <summary>Metres that a bullet flies.</summary>
    public float Distance = 50f;
    public float Damage = 10f;

    /// <summary>Degrees that each bullet strays by, from edge to edge.</summary>
    public float Error;

    /// <summary>Reloads after the click of an empty magazine.</summary>
    public bool AutoReload;

    /// <summary>Else bullet by bullet.</summary>
    public bool ReloadWithMagazines = true;
    public bool CanInterruptBulletLoad = true;
    public bool PumpAfterFinalLoad,
        PumpAfterBulletLoad,
        PumpAfterFire;
    public bool LaserOnlyOnZoom = true;

    /// <summary>Where bullets leave it; else the gun's own place.</summary>
    public Transform? Aim;

    /// <summary>What is seen to fly. Without one the hit is there at once.</summary>
    public SceneObject? Bullet;

    /// <summary>Seconds before the next hit makes somebody flinch anew.</summary>
    public float DamageResponseWaitTime = 1f;
    public bool UseCustomCrosshair;
    public CrosshairSettings CustomCrosshair = new();
    public GunRecoilSettings Recoil = new();

    /// <summary>A line of light that shows where it points; switched on and off as it is aimed.</summary>
    public SceneObject? Laser;

    /// <summary>Who holds it.</summary>
    [Runtime]
    public CharacterMotor? Character;

    /// <summary>This game's player has fired, and the picture shall feel it.</summary>
    public static Signal ShootShake { get; } = new();

    [Runtime]
    public Signal MagazineLoadStarted { get; } = new();

    [Runtime]
    public Signal FullyLoaded { get; } = new();

    [Runtime]
    public Signal BulletLoadStarted { get; } = new();

    [Runtime]
    public Signal BulletLoaded { get; } = new();

    [Runtime]
    public Signal PumpStarted { get; } = new();

    [Runtime]
    public Signal Pumped { get; } = new();

    [Runtime]
    public Signal Fired { get; } = new();

    [Runtime]
    public Signal EmptyFire { get; } = new();

    [Runtime]
    public Signal FireStarted { get; } = new();

    [Runtime]
    public Signal FireStopped { get; } = new();

    [Runtime]
    public Signal<Hit> SuccessfulyHit { get; } = new();

    [Runtime]
    IGunListener[] listeners = [];

    public abstract bool CanLoad { get; }
    public abstract int LoadedBulletsLeft { get; }
    public abstract int TotalBulletsLeft { get; }
    public abstract bool IsFullyLoaded { get; }

    /// <summary>0..1.</summary>
    public abstract float LoadPercentage { get; }

    public virtual void OnMagazineLoadStart() { }

    public virtual void OnBulletLoadStart() { }

    public virtual void OnPumpStart() { }

    public virtual void OnPumped() { }

    /// <summary>True when something was loaded.</summary>
    public abstract bool LoadMagazine();

    /// <inheritdoc cref="LoadMagazine"/>
    public abstract bool LoadBullet();
    public abstract void Consume();

    protected override void OnCreated() => listeners = SceneObject.GetComponents<IGunListener>();

    // ---- What the motor and its motions tell ----

    public void NotifyMagazineLoadStart()
    {
        OnMagazineLoadStart();
        foreach (var listener in listeners)
            listener.OnMagazineLoadStart();
        MagazineLoadStarted.Invoke();
    }

    public void NotifyBulletLoadStart()
    {
        OnBulletLoadStart();
        foreach (var listener in listeners)
            listener.OnBulletLoadStart();
        BulletLoadStarted.Invoke();
    }

    public void NotifyPumpStart()
    {
        OnPumpStart();
        foreach (var listener in listeners)
            listener.OnPumpStart();
        PumpStarted.Invoke();
    }

    public void NotifyPump()
    {
        OnPumped();
        foreach (var listener in listeners)
            listener.OnPump();
        Pumped.Invoke();
    }

    public void NotifyEject()
    {
        foreach (var listener in listeners)
            listener.OnEject();
    }

    public void NotifyRechamber()
    {
        foreach (var listener in listeners)
            listener.OnRechamber();
    }

    protected void TellBulletLoaded()
    {
        foreach (var listener in listeners)
            listener.OnBulletLoad();
        BulletLoaded.Invoke();
    }

    protected void TellFullyLoaded()
    {
        foreach (var listener in listeners)
            listener.OnFullyLoaded();
        FullyLoaded.Invoke();
    }
}
