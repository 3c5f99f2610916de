using System.Numerics;

namespace ZarnCharacter;

/// <summary>What is seen of a gun at work: flash, smoke, shells.</summary>
public sealed class GunEffects : BaseEffects, IGunListener
{
    public SceneObject? Eject,
        Rechamber,
        Fire,
        Pump,
        EmptyFire,
        Shell;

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
