using System.Numerics;

namespace ZarnWorld;

/// <summary>Shows what he knows: he looks about on his round or chats, starts when something is wrong, and holds his gun low while he
/// only looks for somebody.</summary>
public sealed class FighterGestures : Component, ICharacterHealthListener
{
    /// <summary>Seconds between two looks round, while he waits at a point of his round.</summary>
    const float Least = 2.5f,
        Most = 6f;

    /// <summary>Metres between two who chat.</summary>
    const float ChatDistance = 2.6f;

    /// <summary>Seconds in which the gun comes up, well before the first shot, and in which it goes down.</summary>
    const float Raising = 0.2f,
        Lowering = 0.6f;

    [Runtime]
    Animator? animator;

    [Runtime]
    AIWaypoints? round;

    [Runtime]
    AICommunication? company;

    [Runtime]
    FighterBrain? brain;

    [Runtime]
    GunLamp? lamp;

    [Runtime]
    float wait = Least;

    [Runtime]
    float low;

    [Runtime]
    bool isDead;

    protected override void OnStart()
    {
        (animator, round, company) = (GetComponent<Animator>(), GetComponent<AIWaypoints>(), GetComponent<AICommunication>());
        (brain, lamp) = (GetComponent<FighterBrain>(), GetComponentInChildren<GunLamp>(includeInactive: true));
    }

    // Told by its name.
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
        if (isDead || round is not { IsWaiting: true } || (wait -= Time.Delta) > 0f)
            return;
        wait = Least + (Most - Least) * Game.Random.NextSingle();
        var mate = FindMate();
        if (mate)
            round.Message("ToSlowlyTurnAt", mate.StandingTopPosition);
        animator.Alive()?.SetTrigger(mate ? HumanMotions.Chat : HumanMotions.LookRound);
    }

    void HoldGun()
    {
        // In the dark its lamp has to shine where he looks.
        var isLow = brain is { IsDestroyed: false, Mood: FighterMood.searching } && lamp is not { IsDestroyed: false, Lamp.Enabled: true };
        low = Math.Clamp(low + (isLow ? Time.Delta / Lowering : -Time.Delta / Raising), 0f, 1f);
        animator.Alive()?.SetFloat(HumanMotions.HoldsLow, low);
    }

    /// <summary>Who waits beside him.</summary>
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
