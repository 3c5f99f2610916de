using System.Globalization;
using System.Numerics;
using Nimbo;
using Rigwork.Core;
using static ZarnStudios.GamePlayManager;

namespace ZarnStudios;

/// <summary>
/// A board that pays whoever drives through it. Then it lies in pieces, and stands again six hours later, whatever the game does
/// meanwhile.
/// </summary>
public sealed class BoardPrefab : Component
{
    const double CooldownSeconds = 6.0 * 3600.0;
    const float LongestWaitForPay = 3f; // seconds

    /// <summary>The same in every language; "o" keeps the time zone.</summary>
    const string TimeFormat = "o";

    [Authored]
    public GPRewardClass[] reward = [];

    [Authored(Optional = true)]
    public SceneObject? minimapObject;
    public string smashedSTR = "DAILY CASH 3K BOARD SMASHED";

    /// <summary>The name of the preference that holds when it was smashed last.</summary>
    public string key = "MyObjectCooldown";

    /// <summary>Since it was smashed, as last looked at.</summary>
    [Runtime]
    public TimeSpan diff;

    /// <summary>It stands and can be smashed.</summary>
    [Runtime]
    public bool active = true;

    [Runtime]
    public string savedTime = "";

    [Runtime]
    public DateTime lastTime;

    /// <summary>It pays once, until it stands anew.</summary>
    [Runtime]
    public bool once = true;

    static Preferences Saved => Game.Current.Preferences;
    static DateTime Now => Game.Current.Clock.UtcNow;

    protected override void OnStart()
    {
        savedTime = Saved.GetString(key);
        Stand(CanActivate());
    }

    void Stand(bool on)
    {
        active = on;
        if (on)
            once = true;
        if (GetComponent<MeshRenderer>() is { } look)
            look.Enabled = on;
        if (GetComponent<BoxCollider>() is { } touch)
            touch.Enabled = on;
        for (var i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.SetActive(on);
    }

    /// <summary>It was never smashed, or long enough ago. A time that can't be read counts as long ago.</summary>
    public bool CanActivate()
    {
        if (!ReadTime())
            return true;
        Log.Detail($"Board : {key} - totalminutes - {diff.TotalMinutes.ToString(CultureInfo.InvariantCulture)}");
        return diff.TotalSeconds >= CooldownSeconds;
    }

    bool ReadTime()
    {
        if (!DateTime.TryParse(savedTime, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out lastTime))
            return false;
        diff = Now - lastTime.ToUniversalTime();
        return diff >= TimeSpan.Zero;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (
            !active
            || !once
            || other.GetComponentInParent<Vehicle>() is not { } car
            || car.GetComponent<NetworkIdentity>() is not { IsOwned: true }
        )
            return;
        TryActivate(car.Rigidbody.Alive()?.Velocity ?? Vector3.Zero);
    }

    public void TryActivate(Vector3 velocity)
    {
        once = false;
        if (!CanActivate())
        {
            Log.Detail("Henüz 6 saat dolmadı!");
            return;
        }
        Shattering.Break(SceneObject, velocity);
        Stand(false);
        if (reward.Length > 0)
            Pay(reward[0]);
    }

    /// <summary>It is paid once, as soon as there is a line. The player reads what boosters have made of it, or else what is promised.</summary>
    async void Pay(GPRewardClass row)
    {
        SaveTime();
        var pay = NimboModule.Get<NimboEarningsModule>().Pay([new() { Type = row.rewardTypeSTR, Count = row.rewardCount }]);
        await Delay.Until(() => pay.Answer is not null || pay.IsDelayed, LongestWaitForPay, this);
        pay.IsTold = pay.Answer is not null;
        Events.GamePlay.CrashedBoard.Call(smashedSTR, row.rewardTypeSTR, pay.Sums.First(thing => thing.Type == row.rewardTypeSTR).Count);
    }

    public void SaveTime()
    {
        savedTime = Now.ToString(TimeFormat, CultureInfo.InvariantCulture);
        Saved.SetString(key, savedTime);
        Saved.Save();
    }

    /// <summary>Seconds until it stands again.</summary>
    public double GetTime() => ReadTime() ? CooldownSeconds - diff.TotalSeconds : 0.0;

    public bool CheckTimeComplete()
    {
        if (GetTime() > 0.0)
            return false;
        TimeCompleted();
        return true;
    }

    public void TimeCompleted() => Stand(true);
}
