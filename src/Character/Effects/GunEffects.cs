using System.Numerics;

namespace ZarnCharacter;

/// <summary>Effects of a gun: flash, smoke, and shells.</summary>
public sealed class GunEffects : BaseEffects, IGunListener
{
    public SceneObject? Eject;
    public SceneObject? Rechamber;
    public SceneObject? Fire;
    public SceneObject? Pump;
    public SceneObject? EmptyFire;
    public SceneObject? Shell;

    [Runtime]
    BaseGun? gun;

    protected override void OnCreated() => gun = GetComponent<BaseGun>();

    public void OnFire(float delay)
    {
        var muzzle = gun.Alive()?.Aim.Alive() ?? Transform;
        InstantiateLocallyIn(delay, Fire, muzzle, Vector3.Zero, Quaternion.Identity);
        InstantiateIn(delay, Shell, Transform.Position);
    }

    public void OnEject() => Instantiate(Eject, Transform.Position);

    public void OnRechamber() => Instantiate(Rechamber, Transform.Position);

    public void OnPump() => Instantiate(Pump, Transform.Position);

    public void OnEmptyFire() => Instantiate(EmptyFire, Transform.Position);

    public void OnBulletLoad() { }

    public void OnFullyLoaded() { }

    public void OnBulletLoadStart() { }

    public void OnPumpStart() { }

    public void OnMagazineLoadStart() { }
}
