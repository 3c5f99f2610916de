/*
 * Broadcasts an alert from the gun's position when it fires, fires empty or is reloaded, with the
 * actor of the character holding it as the source.
 */
namespace ZarnCharacter;

/// <summary>How far a gun can be heard, in meters; 0 is silent.</summary>
public sealed class GunAlerts : Component, IGunListener
{
    public float Fire = 20f;
    public float EmptyFire = 20f;
    public float Reload = 10f;

    [Runtime]
    BaseGun? gun;

    protected override void OnCreated() => gun = GetComponent<BaseGun>();

    public void OnFire(float delay) => RaiseAlert(Fire);

    void IGunListener.OnEmptyFire() => RaiseAlert(EmptyFire);

    public void OnMagazineLoadStart() => RaiseAlert(Reload);

    public void OnPump() => RaiseAlert(Reload);

    public void OnRechamber() => RaiseAlert(Reload);

    public void OnEject() => RaiseAlert(Reload);

    public void OnFullyLoaded() { }

    public void OnBulletLoad() { }

    public void OnBulletLoadStart() { }

    public void OnPumpStart() { }

    void RaiseAlert(float range)
    {
        // Looked up again for each alert, so the source follows the gun's current character.
        // Without a gun or character it is null, and the alert still goes out.
        var holder = gun.Alive()?.Character.Alive()?.GetComponent<BaseActor>();
        Alerts.Broadcast(Transform.Position, range, AlertType.GunHandling, holder, isDirect: true);
    }
}
