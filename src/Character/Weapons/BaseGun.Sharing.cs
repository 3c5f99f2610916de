namespace ZarnCharacter;

/// <remarks>Synchronization over the network, and the server's checks of what a client claims to have fired.</remarks>
public abstract partial class BaseGun
{
    /// <summary>Seconds of shots that a slow connection may deliver at once.</summary>
    const float HeldUpSeconds = 1f;

    /// <summary>Minimum time to load a magazine, in seconds.</summary>
    const float QuickestMagazine = 1f;

    /// <summary>Minimum time to load a single bullet, in seconds.</summary>
    const float QuickestBullet = 0.3f;

    const int MostLoadsAtOnce = 3;

    [Runtime]
    Allowance? shots;

    [Runtime]
    Allowance? loads;

    /// <summary>Bullets of the client's current shot that have arrived.</summary>
    [Runtime]
    int bulletsOfShot;

    /// <summary>Whether the client can have fired that shot.</summary>
    [Runtime]
    bool isShotTrue;

    internal bool LoadsMagazines => ReloadWithMagazines || Type == WeaponType.Pistol;

    /// <summary>Fires here and on the other machines. A client's own shot is only for show: the one that the server fires counts.</summary>
    void FireForAll()
    {
        if (IsShared && IsActingHere && Bullet)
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
    /// Checks the rate of fire, the loaded bullets, and that the holder is alive. The bullets of a shot arrive one by one.
    /// </summary>
    bool CanHaveFired()
    {
        if (bulletsOfShot == 0)
            isShotTrue = TakeShot();
        bulletsOfShot = (bulletsOfShot + 1) % BulletsPerShot;
        return isShotTrue;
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

    /// <summary>Reports a reload to the server, which counts the bullets, too.</summary>
    internal void TellLoaded()
    {
        if (IsShared && !IsServer)
            CmdLoad();
    }

    [Command]
    public void CmdLoad()
    {
        if (ToServer())
            return;
        loads ??= new(1f / (LoadsMagazines ? QuickestMagazine : QuickestBullet), MostLoadsAtOnce);
        if (!loads.Has(Time.ExactNow))
            return;
        loads.Take(Time.ExactNow);
        if (LoadsMagazines)
            LoadMagazine();
        else
            LoadBullet();
    }
}
