using System.Numerics;

namespace ZarnCharacter;

/// <remarks>Reactions to hits, death, and resurrection.</remarks>
public sealed partial class CharacterMotor
{
    /// <summary>Timeout for a hit reaction whose animation doesn't report its end, in seconds.</summary>
    const float MaxReactionSeconds = 1f;

    [Runtime]
    bool isGettingHit;

    [Runtime]
    float hitWait;

    /// <summary>Whether the character's guard blocks this hit.</summary>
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
    /// <param name="wait">Minimum time until the next flinch, in seconds. The character's settings may require more.</param>
    public void InputGetHit(float wait = 0f)
    {
        isGettingHit = true;
        hitWait = MathF.Max(wait, HitResponseSettings.Wait);
        animator.SetTrigger(MotionNames.GetHit);
        CancelCalls(EndGetHit);
        CallLater(EndGetHit, MaxReactionSeconds);
    }

    void EndGetHit() => isGettingHit = false;

    /// <summary>Ends the current hit reaction, and prevents another one for the given number of seconds.</summary>
    public void CancelGetHit(float wait)
    {
        isGettingHit = false;
        hitWait = MathF.Max(hitWait, wait);
    }

    /// <summary>Like <see cref="CancelGetHit"/>, but also cancels a reaction whose animation hasn't started yet.</summary>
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
        foreach (
            var action in (ReadOnlySpan<TimedAction>)[MagazineLoad, BulletLoad, Pumping, ToolUse, Rolling, Climbing, Jumping, Throwing]
        )
            action.End();
        isJumping = false;
        isJumpIntended = false;
        isRollIntended = false;
        isGettingHit = false;
        isBlocking = false;
        if (IsStriking)
            InputMeleeAttackEnd();
        foreach (var listener in healthListeners)
            listener.OnDead();
        Died.Invoke();
    }

    /// <summary>
    /// Makes a dying character fall away from the fatal hit, or to another side if furniture or a wall is in the way.
    /// </summary>
    void ChooseFall()
    {
        const float quarter = 90f;
        var from = quarter * MathF.Round(animator.GetFloat(MotionNames.GetHitAngle) / quarter);
        foreach (var turn in (ReadOnlySpan<float>)[0f, quarter, -quarter, 2f * quarter])
        {
            if (!HasRoomToFall(heading + from + turn + 180f))
                continue;
            animator.SetFloat(MotionNames.GetHitAngle, Util.AngleBetween(0f, from + turn));
            return;
        }
    }

    bool HasRoomToFall(float angle)
    {
        const float radius = 0.15f;
        const float height = 0.3f;
        const float length = 1.3f;
        var from = Transform.Position + new Vector3(0f, height, 0f);
        return !Physics.SphereCast(from, radius, Util.HorizontalVector(angle), out _, length, AIUtil.Geometry);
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
