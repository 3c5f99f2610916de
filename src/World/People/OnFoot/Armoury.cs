using System.Numerics;

namespace ZarnWorld;

/// <summary>Weapons that work, in somebody's hands: how hard they hit, how fast they fire, what is seen to fly.</summary>
public static class Armoury
{
    static SceneObject? bullet;

    /// <summary>All that the missions hand out, in their order: pistol, machete, shotgun, rifle.</summary>
    public static WeaponDescription[] All(Skeleton skeleton) => [Pistol(skeleton), Machete(skeleton), Shotgun(skeleton), Rifle(skeleton)];

    public static WeaponDescription Pistol(Skeleton skeleton) => Gun(skeleton, "Pistol", gun =>
    {
        (gun.Type, gun.Rate, gun.Damage, gun.Distance) = (WeaponType.Pistol, 4f, 10f, 60f);
        (gun.MagazineSize, gun.LoadedBullets, gun.BulletInventory) = (10, 10, 60);
        gun.Recoil = new() { BaseBloom = 0.4f, MaxBloom = 2f, BloomTime = 0.8f, ShakeIntensity = 1f, ShakeTime = 0.16f };
    });

    public static WeaponDescription Shotgun(Skeleton skeleton) => Gun(skeleton, "Shotgun", gun =>
    {
        (gun.Type, gun.Rate, gun.Damage, gun.Distance) = (WeaponType.Shotgun, 2f, 7f, 30f);
        (gun.BulletsPerShot, gun.Error) = (8, 6f);
        (gun.MagazineSize, gun.LoadedBullets, gun.BulletInventory) = (6, 6, 30);
        (gun.ReloadWithMagazines, gun.PumpAfterFire, gun.PumpAfterFinalLoad) = (false, true, true);
        gun.Recoil = new() { BaseBloom = 0.6f, MaxBloom = 1.5f, ShakeIntensity = 3f, ShakeTime = 0.28f };
    });

    public static WeaponDescription Rifle(Skeleton skeleton) => Gun(skeleton, "Rifle", gun =>
    {
        (gun.Type, gun.Rate, gun.Damage, gun.Distance) = (WeaponType.Rifle, 8.5f, 9f, 90f);
        (gun.MagazineSize, gun.LoadedBullets, gun.BulletInventory) = (30, 30, 120);
        gun.Recoil = new() { BaseBloom = 0.3f, MaxBloom = 3.2f, BloomTime = 0.9f, ShakeIntensity = 0.9f, ShakeTime = 0.12f };
    });

    public static WeaponDescription Machete(Skeleton skeleton)
    {
        var item = Item(skeleton, "Machete");
        item.AddComponent<Melee>(m => (m.Type, m.Damage, m.Cooldown, m.Length, m.Radius) = (WeaponType.Machete, 35f, 0.25f, 0.5f, 0.35f));
        return new() { RightItem = item };
    }

    static WeaponDescription Gun(Skeleton skeleton, string name, Action<Gun> setUp)
    {
        var item = Item(skeleton, name);
        var muzzle = new SceneObject("Muzzle", item.Transform).Transform;
        muzzle.LocalPosition = new(0f, 0.06f, 0.2f);
        item.AddComponent<Gun>(gun =>
        {
            setUp(gun);
            (gun.Aim, gun.Bullet) = (muzzle, Bullet);
        });
        item.AddComponent<GunAlerts>();
        return new() { RightItem = item };
    }

    static SceneObject Item(Skeleton skeleton, string name) => new(name, skeleton.Find("RightHand"));

    /// <summary>A thin trail that is gone as soon as it is seen.</summary>
    static SceneObject Bullet => bullet ? bullet : bullet = Game.Current.Scenes.MakeTemplate("Bullet", static root =>
    {
        root.AddComponent<TrailRenderer>(t =>
        {
            t.SharedMaterial = new("Tracer") { Kind = SurfaceKind.Additive };
            (t.Lifetime, t.StartWidth, t.EndWidth, t.MinVertexDistance) = (0.07f, 0.018f, 0.006f, 0.5f);
            (t.StartColor, t.EndColor) = (new(1f, 0.9f, 0.65f, 0.7f), new(1f, 0.9f, 0.7f, 0f));
        });
        root.AddComponent<Projectile>(p => p.Speed = 260f);
    });
}
