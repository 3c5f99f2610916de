using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Shows what a fighter is up to: looks around or chats on patrol, flinches when alerted, and holds the gun low while searching.
/// </summary>
public sealed class FighterGestures : Component, ICharacterHealthListener
{
    /// <summary>Minimum time between two gestures while waiting on patrol, in seconds.</summary>
    const float MinLookInterval = 2.5f;

    /// <summary>Maximum time between two gestures while waiting on patrol, in seconds.</summary>
    const float MaxLookInterval = 6f;

    /// <summary>Distance to a friend, in meters, below which the two chat.</summary>
    const float ChatDistance = 2.6f;

    /// <summary>Time that a fighter takes to raise the gun, in seconds. It must be up well before the first shot.</summary>
    const float RaiseSeconds = 0.2f;

    /// <summary>Time that a fighter takes to lower the gun, in seconds.</summary>
    const float LowerSeconds = 0.6f;

    [Runtime]
    Animator? animator;

    [Runtime]
    AIWaypoints? patrol;

    [Runtime]
    AICommunication? company;

    [Runtime]
    FighterBrain? brain;

    [Runtime]
    GunLamp? lamp;

    [Runtime]
    float wait = MinLookInterval;

    [Runtime]
    float lowered;

    [Runtime]
    bool isDead;

    protected override void OnStart()
    {
        animator = GetComponent<Animator>();
        patrol = GetComponent<AIWaypoints>();
        company = GetComponent<AICommunication>();
        (brain, lamp) = (GetComponent<FighterBrain>(), GetComponentInChildren<GunLamp>(includeInactive: true));
    }

    // Called by name: the fighter's brain sends "OnAlerted" as a message.
    public void OnAlerted()
    {
        if (!isDead && animator)
            animator.SetTrigger(HumanMotions.Start);
    }

    public void OnDead() => isDead = true;

    public void OnResurrect() => isDead = false;

    protected override void OnFrame()
    {
        HoldGun();
        if (isDead || patrol is not { IsWaiting: true } || (wait -= Time.Delta) > 0f)
            return;
        wait = MinLookInterval + (MaxLookInterval - MinLookInterval) * Game.Random.NextSingle();
        var mate = FindMate();
        if (mate)
            patrol.Message("ToSlowlyTurnAt", mate.StandingTopPosition);
        animator.Alive()?.SetTrigger(mate ? HumanMotions.Chat : HumanMotions.LookRound);
    }

    void HoldGun()
    {
        // In the dark, the gun's lamp has to shine where the fighter looks.
        var isLow = brain is { IsDestroyed: false, Mood: FighterMood.searching } && lamp is not { IsDestroyed: false, Lamp.Enabled: true };
        lowered = Math.Clamp(lowered + (isLow ? Time.Delta / LowerSeconds : -Time.Delta / RaiseSeconds), 0f, 1f);
        animator.Alive()?.SetFloat(HumanMotions.HoldsLow, lowered);
    }

    /// <summary>Returns a friend who waits nearby, or null.</summary>
    BaseActor? FindMate()
    {
        for (var i = 0; i < (company.Alive()?.FriendCount ?? 0); i++)
            if (
                company!.Friends[i] is { IsDestroyed: false } friend
                && Vector3.Distance(friend.Transform.Position, Transform.Position) < ChatDistance
                && friend.GetComponent<AIWaypoints>() is { IsWaiting: true }
            )
                return friend;
        return null;
    }
}
