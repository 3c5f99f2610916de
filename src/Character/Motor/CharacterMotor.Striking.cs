using System.Numerics;

namespace ZarnCharacter;

/// <summary>Blows, and what follows them.</summary>
public sealed partial class CharacterMotor
{
    [Runtime]
    internal readonly Deed Striking = new(0.6f);

    [Runtime]
    bool wantsCombo,
        isComboOpen,
        usesMeleeRootMotion,
        isBlocking;

    [Runtime]
    int scans,
        moments;

    [Runtime]
    float verticalMeleeAngle;

    public bool IsStriking => Striking.IsUnderWay;
    public bool IsBlocking => isBlocking;

    /// <summary>The blow that runs; 0 for none.</summary>
    [Runtime]
    public int MeleeId { get; private set; }

    /// <summary>The next blow is ordered and hasn't begun.</summary>
    [Runtime]
    public bool IsWaitingForComboHit { get; private set; }

    /// <summary>What hits first: something in the hands, or they themselves.</summary>
    BaseMelee? FirstBlow => equippedWeapon.RightMelee ?? equippedWeapon.LeftMelee ?? (equippedWeapon.IsNull ? Fists.Alive() : null);

    public void InputMelee() => wishes.Strikes = true;

    public void InputMelee(Vector3 target)
    {
        InputMeleeTarget(target);
        InputMelee();
    }

    public void InputMeleeTarget(Vector3 target) => SetBodyTarget(target);

    /// <summary>Another blow as soon as the one that runs allows it.</summary>
    public void InputCombo(Vector3 target)
    {
        InputMeleeTarget(target);
        wantsCombo = true;
    }

    public void InputBlock() => wishes.Blocks = true;

    /// <summary>Degrees down: at somebody who crouches.</summary>
    public void InputVerticalMeleeAngle(float angle) => verticalMeleeAngle = angle;

    void UpdateMelee()
    {
        if (Striking.Advance())
            InputMeleeAttackEnd();
        else if (IsStriking && !Striking.IsShown)
            StrikePlainly();
        if (IsClimbing || hasTakenGrenade || isThrowing || isGettingHit)
            return;
        if (IsStriking)
        {
            if (!isComboOpen || !wishes.Strikes && !wantsCombo || IsWaitingForComboHit)
                return;
            (usesMeleeRootMotion, IsWaitingForComboHit, wantsCombo) = (true, true, false);
            animator.SetTrigger(MotionNames.ComboHit);
            animator.ResetTrigger(MotionNames.Hit);
            return;
        }
        if (wishes.Strikes && IsMeleeReady && FirstBlow!.Request())
            BeginStrike();
        else
            isBlocking = wishes.Blocks && IsMeleeReady;
    }

    void BeginStrike()
    {
        if (cover.In)
            LeaveCover();
        (scans, moments, isBlocking) = (0, 0, false);
        Striking.Begin();
        animator.SetTrigger(MotionNames.Hit);
        animator.ResetTrigger(MotionNames.ComboHit);
    }

    /// <summary>Without a motion the middle of the time hits.</summary>
    void StrikePlainly()
    {
        if (Striking.PlainShare > 0.3f && scans == 0)
        {
            ForWeapons(static weapon => weapon.Begin());
            InputBeginMeleeScan(Limb.RightHand);
            InputMeleeMoment(Limb.RightHand);
        }
    }

    // ---- Told by the motions ----

    public void InputMeleeAttackStart(int id)
    {
        if (!Striking.IsUnderWay || Striking.IsShown)
            return;
        Striking.Show();
        (MeleeId, usesMeleeRootMotion) = (id, true);
        ForWeapons(static weapon => weapon.Begin());
    }

    public void InputMeleeComboStart(int id)
    {
        if (!IsWaitingForComboHit)
            return;
        (MeleeId, IsWaitingForComboHit, isComboOpen, scans, moments) = (id, false, false, 0, 0);
        Striking.Begin();
        Striking.Show();
        ForWeapons(static weapon => weapon.Begin());
    }

    public void InputMeleeComboCheck() => isComboOpen = true;

    public void InputBeginMeleeScan(Limb limb)
    {
        if (scans++ == 0)
            ForWeapons(static weapon => weapon.BeginScan());
    }

    public void InputEndMeleeScan(Limb limb)
    {
        if (scans > 0)
            ForWeapons(static weapon => weapon.EndScan());
    }

    public void InputMeleeMoment(Limb limb)
    {
        if (moments++ == 0)
            ForWeapons(static weapon => weapon.Moment());
    }

    public void InputMeleeAttackEnd()
    {
        Striking.End();
        (MeleeId, scans, moments, isComboOpen, IsWaitingForComboHit, usesMeleeRootMotion) = (0, 0, 0, false, false, false);
        ForWeapons(static weapon => weapon.End());
    }

    public void StopMeleeRootMotion() => usesMeleeRootMotion = false;

    void ForWeapons(Action<BaseMelee> call)
    {
        if (FirstBlow is not { } first)
            return;
        first.Character = this;
        call(first);
        if (equippedWeapon.LeftMelee is { } left && left != first)
            call(left);
    }
}
