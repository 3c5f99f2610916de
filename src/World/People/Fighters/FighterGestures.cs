namespace ZarnWorld;

/// <summary>Shows what he knows: he looks about on his round, and starts when something is wrong.</summary>
public sealed class FighterGestures : Component, ICharacterHealthListener
{
    /// <summary>Seconds between two looks round, while he waits at a point of his round.</summary>
    const float Least = 2.5f, Most = 6f;

    [Runtime] Animator? animator;
    [Runtime] AIWaypoints? round;
    [Runtime] float wait = Least;
    [Runtime] bool isDead;

    protected override void OnStart() => (animator, round) = (GetComponent<Animator>(), GetComponent<AIWaypoints>());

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
        animator.Alive()?.SetTrigger(HumanMotions.LookRound);
    }
}
