namespace ZarnCharacter;

/// <summary>A gun with a magazine, and its holder's supply of bullets.</summary>
public sealed class Gun : BaseGun
{
    public int MagazineSize = 10;
    public int LoadedBullets = 10;
    public int BulletInventory = 10000;

    public override bool CanLoad => BulletInventory >= 1 && !IsFullyLoaded;
    public override int LoadedBulletsLeft => LoadedBullets;
    public override int TotalBulletsLeft => LoadedBullets + BulletInventory;
    public override bool IsFullyLoaded => LoadedBullets >= MagazineSize;
    public override float LoadPercentage => (float)LoadedBullets / MagazineSize;

    /// <summary>Loads a new magazine. The bullets left in the old one are lost.</summary>
    public override bool LoadMagazine()
    {
        if (!CanLoad)
            return false;
        LoadedBullets = Math.Min(BulletInventory, MagazineSize);
        BulletInventory -= LoadedBullets;
        NotifyFullyLoaded();
        return true;
    }

    public override bool LoadBullet()
    {
        if (!CanLoad)
            return false;
        BulletInventory--;
        LoadedBullets++;
        NotifyBulletLoaded();
        if (IsFullyLoaded)
            NotifyFullyLoaded();
        return true;
    }

    public override void Consume() => LoadedBullets = Math.Max(LoadedBullets - 1, 0);
}
