namespace ZarnCharacter;

/// <remarks>Synchronization over the network, and the server's checks of what a client claims to have fired.</remarks>
public abstract partial class BaseGun
{
    /// <summary>Maximum burst that a slow connection may deliver at once, in seconds of continuous fire.</summary>
    const float HeldUpSeconds = 1f;

    /// <summary>Minimum average time between two loaded magazines that the server accepts, in seconds.</summary>
    const float MinMagazineSeconds = 1f;

    /// <summary>Minimum average time between two loaded bullets that the server accepts, in seconds.</summary>
    const float MinBulletSeconds = 0.3f;

    const int MaxLoadsAtOnce = 3;

    [Runtime]
    RateLimiter? shots;

    [Runtime]
    RateLimiter? loads;

    /// <summary>Bullets of the client's current shot that have arrived.</summary>
    [Runtime]
    int bulletsOfShot;

    /// <summary>Whether the server has accepted the client's current shot.</summary>
    [Runtime]
    bool isShotPossible;

    internal bool LoadsMagazines => ReloadWithMagazines || Type == WeaponType.Pistol;

    /// <summary>Fires here and on the other machines. A client's own shot is only for show: the one that the server fires counts.</summary>
    void FireForAll()
    {
        if (IsNetworked && IsControlledHere && Bullet)
        {
            if (IsServer)
                RpcShoot();
            else
                CmdShoot();
        }
        hasFired |= Fire(consume: !ConsumeSingleBulletPerShot);
    }

    [Command]
    public void CmdShoot()
    {
        if (ToServer() || !CanHaveFired())
            return;
        RpcShoot();
        FireForOthers();
    }

    [ClientCall]
    public void RpcShoot()
    {
        if (ToClients())
            return;
        if (!IsServer && !IsOwned)
            FireForOthers();
    }

    void FireForOthers()
    {
        if (!Fire(consume: !ConsumeSingleBulletPerShot))
            return;
        Character.Alive()?.OnRecoil(Recoil);
        foreach (var listener in listeners)
            listener.OnFire(0f);
        Fired.Invoke();
    }

    /// <summary>
    /// Whether the client can have fired this bullet, judging by the rate of fire, the loaded bullets, and whether a living holder has the
    /// gun in its hands. The bullets of a shot arrive one by one, so only the first is checked.
    /// </summary>
    bool CanHaveFired()
    {
        if (bulletsOfShot == 0)
            isShotPossible = TakeShot();
        bulletsOfShot = (bulletsOfShot + 1) % BulletsPerShot;
        return isShotPossible;
    }

    bool TakeShot()
    {
        shots ??= new(Rate, Rate * HeldUpSeconds + 1f);
        if (
            LoadedBulletsLeft < 1
            || GetComponentInParent<CharacterMotor>() is not { IsAlive: true } holder
            || !holder.Shows(this)
            || !shots.Has(Time.ExactNow)
        )
            return false;
        shots.Take(Time.ExactNow);
        if (ConsumeSingleBulletPerShot)
            Consume();
        return true;
    }

    /// <summary>Reports a reload to the server, which keeps its own count of the bullets.</summary>
    internal void ReportReload()
    {
        if (IsNetworked && !IsServer)
            CmdLoad();
    }

    [Command]
    public void CmdLoad()
    {
        if (ToServer())
            return;
        loads ??= new(1f / (LoadsMagazines ? MinMagazineSeconds : MinBulletSeconds), MaxLoadsAtOnce);
        if (!loads.Has(Time.ExactNow))
            return;
        loads.Take(Time.ExactNow);
        if (LoadsMagazines)
            LoadMagazine();
        else
            LoadBullet();
    }
}
