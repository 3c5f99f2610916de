using System.Numerics;

namespace ZarnCharacter;

/// <summary>What hits, death and rising again do to it.</summary>
public sealed partial class CharacterMotor
{
    /// <summary>Seconds after which somebody has got over a hit whose motion doesn't tell.</summary>
    const float LongestReaction = 1f;

    [Runtime]
    bool isGettingHit;

    [Runtime]
    float hitWait;

    /// <summary>A blow that meets its guard does no harm.</summary>
    internal bool Blocks(Hit hit) =>
        isBlocking && hit.IsMelee && MathF.Abs(Util.AngleBetween(heading, Util.HorizontalAngle(hit.Normal))) < 90f;

    public void OnHit(Hit hit)
    {
        if (!started)
            return;
        if (Blocks(hit))
        {
            animator.SetTrigger(MotionNames.SuccessfulBlock);
            foreach (var listener in hitListeners)
                listener.OnBlock(hit);
            return;
        }
        if (isThrowing && Grenade.DropOnHit)
            DropGrenade();
        animator.SetFloat(MotionNames.GetHitAngle, Util.AngleBetween(heading, Util.HorizontalAngle(hit.Normal)));
        animator.SetFloat(MotionNames.GetHitType, (float)hit.Type);
        if (IsAlive && !isPlayer && hitWait <= 0f)
            InputGetHit(hit.ReactionDelay);
        foreach (var listener in hitListeners)
            listener.OnTakenHit(hit);
        hit.Attacker.Alive()?.GetComponent<CharacterMotor>()?.NotifySuccessfulHit(hit);
    }

    /// <summary>Flinches.</summary>
    /// <param name="wait">Seconds before it does so again; at least those of its settings.</param>
    public void InputGetHit(float wait = 0f)
    {
        (isGettingHit, hitWait) = (true, MathF.Max(wait, HitResponseSettings.Wait));
        animator.SetTrigger(MotionNames.GetHit);
        CancelCalls(nameof(EndGetHit));
        CallLater(nameof(EndGetHit), LongestReaction);
    }

    void EndGetHit() => isGettingHit = false;

    /// <summary>It has got over the last hit, and flinches again after this time at the earliest.</summary>
    public void CancelGetHit(float wait)
    {
        isGettingHit = false;
        hitWait = MathF.Max(hitWait, wait);
    }

    /// <summary>The same, also where no hit runs: it doesn't flinch for this time.</summary>
    public void CancelAndPreventGetHit(float wait)
    {
        CancelGetHit(wait);
        animator.ResetTrigger(MotionNames.GetHit);
    }

    internal void NotifySuccessfulHit(Hit hit)
    {
        foreach (var listener in successfulHitListeners)
            listener.OnSuccessfulHit(hit);
        SuccessfullyHit.Invoke(hit);
    }

    public void Die()
    {
        if (!IsAlive)
            return;
        IsAlive = false;
        if (cover.In)
            LeaveCover();
        if (isThrowing && Grenade.DropOnHit)
            DropGrenade();
        foreach (var deed in (ReadOnlySpan<Deed>)[MagazineLoad, BulletLoad, Pumping, ToolUse, Rolling, Climbing, Jumping, Throwing])
            deed.End();
        (isJumping, isJumpIntended, isRollIntended, isGettingHit, isBlocking) = (false, false, false, false, false);
        if (IsStriking)
            InputMeleeAttackEnd();
        foreach (var listener in healthListeners)
            listener.OnDead();
        Died.Invoke();
    }

    public void InputResurrect() => Resurrect();

    public void Resurrect()
    {
        if (IsAlive)
            return;
        IsAlive = true;
        foreach (var listener in healthListeners)
            listener.OnResurrect();
        Resurrected.Invoke();
    }
}
