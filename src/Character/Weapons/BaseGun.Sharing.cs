namespace ZarnCharacter;

/// <remarks>What other peers see of it, and how much of a guest's fire the server believes.</remarks>
public abstract partial class BaseGun
{
    /// <summary>Seconds of shots that a bad line may deliver at once.</summary>
    const float HeldUpSeconds = 1f;

    /// <summary>Nobody's hands are quicker, seconds: a whole magazine, and a single bullet.</summary>
    const float QuickestMagazine = 1f,
        QuickestBullet = 0.3f;
    const int MostLoadsAtOnce = 3;

    [Runtime]
    Allowance? shots,
        loads;

    /// <summary>The bullets of the shot that a guest fires, and whether it can be true.</summary>
    [Runtime]
    int bulletsOfShot;

    [Runtime]
    bool isShotTrue;

    internal bool LoadsMagazines => ReloadWithMagazines || Type == WeaponType.Pistol;

    /// <summary>The server fires at once and tells the others; a client fires what he sees, and the server what counts.</summary>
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

    /// <summary>No faster than it fires, no more than it holds, and only from living hands. A shot's bullets are told one by one.</summary>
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

    /// <summary>Its holder has loaded it: the server counts along.</summary>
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
