namespace ZarnCharacter;

/// <summary>A gun with a magazine, and what its holder has left for it.</summary>
public sealed class Gun : BaseGun
{
    public int MagazineSize = 10,
        LoadedBullets = 10,
        BulletInventory = 10000;

    public override bool CanLoad => BulletInventory >= 1 && !IsFullyLoaded;
    public override int LoadedBulletsLeft => LoadedBullets;
    public override int TotalBulletsLeft => LoadedBullets + BulletInventory;
    public override bool IsFullyLoaded => LoadedBullets >= MagazineSize;
    public override float LoadPercentage => (float)LoadedBullets / MagazineSize;

    /// <summary>What was left in the old magazine is lost.</summary>
    public override bool LoadMagazine()
    {
        if (!CanLoad)
            return false;
        LoadedBullets = Math.Min(BulletInventory, MagazineSize);
        BulletInventory -= LoadedBullets;
        TellFullyLoaded();
        return true;
    }

    public override bool LoadBullet()
    {
        if (!CanLoad)
            return false;
        BulletInventory--;
        LoadedBullets++;
        TellBulletLoaded();
        if (IsFullyLoaded)
            TellFullyLoaded();
        return true;
    }

    public override void Consume() => LoadedBullets = Math.Max(LoadedBullets - 1, 0);
}
