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

    public void OnFire(float delay) => Tell(Fire);

    void IGunListener.OnEmptyFire() => Tell(EmptyFire);

    public void OnMagazineLoadStart() => Tell(Reload);

    public void OnPump() => Tell(Reload);

    public void OnRechamber() => Tell(Reload);

    public void OnEject() => Tell(Reload);

    public void OnFullyLoaded() { }

    public void OnBulletLoad() { }

    public void OnBulletLoadStart() { }

    public void OnPumpStart() { }

    void Tell(float range)
    {
        var holder = gun.Alive()?.Character.Alive()?.GetComponent<BaseActor>();
        Alerts.Broadcast(Transform.Position, range, AlertType.GunHandling, holder, isDirect: true);
    }
}
