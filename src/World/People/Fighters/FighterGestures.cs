using System.Numerics;

namespace ZarnWorld;

/// <summary>Shows what he knows: he looks about on his round or chats, and starts when something is wrong.</summary>
public sealed class FighterGestures : Component, ICharacterHealthListener
{
    /// <summary>Seconds between two looks round, while he waits at a point of his round.</summary>
    const float Least = 2.5f, Most = 6f;
    /// <summary>Metres between two who chat.</summary>
    const float ChatDistance = 2.6f;

    [Runtime] Animator? animator;
    [Runtime] AIWaypoints? round;
    [Runtime] AICommunication? company;
    [Runtime] float wait = Least;
    [Runtime] bool isDead;

    protected override void OnStart() =>
        (animator, round, company) = (GetComponent<Animator>(), GetComponent<AIWaypoints>(), GetComponent<AICommunication>());

    // Told by its name.
    public void OnAlerted()
    {
        if (!isDead && animator) animator.SetTrigger(HumanMotions.Start);
    }

    public void OnDead() => isDead = true;
    public void OnResurrect() => isDead = false;

    protected override void OnFrame()
    {
        if (isDead || round is not { IsWaiting: true } || (wait -= Time.Delta) > 0f) return;
        wait = Least + (Most - Least) * Game.Random.NextSingle();
        var mate = FindMate();
        if (mate) round.Message("ToSlowlyTurnAt", mate.StandingTopPosition);
        animator.Alive()?.SetTrigger(mate ? HumanMotions.Chat : HumanMotions.LookRound);
    }

    /// <summary>Who waits beside him.</summary>
    BaseActor? FindMate()
    {
        for (var i = 0; i < (company.Alive()?.FriendCount ?? 0); i++)
            if (company!.Friends[i] is { IsDestroyed: false } friend
                && Vector3.Distance(friend.Transform.Position, Transform.Position) < ChatDistance
                && friend.GetComponent<AIWaypoints>() is { IsWaiting: true }) return friend;
        return null;
    }
}
