using System.Numerics;

namespace ZarnCharacter;

/// <summary>Runs at the enemy: to strike him, or to fire from near.</summary>
public sealed class AIAssault : AIBase, ICharacterSuccessfulHitListener
{
    /// <summary>Metres at which he is near enough without a weapon for blows, and with one.</summary>
    public float NonMeleeDistance = 8f,
        MaxMeleeDistance = 1.5f,
        MinMeleeDistance = 1f;

    /// <summary>Hits after which he lets go.</summary>
    public int MeleeHits = 3;

    /// <summary>Seconds.</summary>
    public float MaxDuration = 20f;

    /// <summary>0..1: goes into a cover afterwards.</summary>
    public float TakeCoverChance = 0.5f;
    public bool UseMeleeIfPossible = true;

    /// <summary>Seconds behind his guard, and of standing before and after a blow.</summary>
    public float MinBlockDuration = 2f,
        MaxBlockDuration = 6f,
        PreHitFreezeDuration = 0.5f,
        PostHitFreezeDuration = 0.5f;

    [Runtime]
    bool isAssaulting;

    [Runtime]
    Vector3 target;

    [Runtime]
    float seconds,
        blockLeft,
        preHit,
        postHit;

    [Runtime]
    int hits;

    public void AssaultCheck(Vector3 position)
    {
        if (IsActiveAndEnabled && (HasMelee || Vector3.Distance(position, Transform.Position) > NonMeleeDistance))
            Message("AssaultResponse");
    }

    public void ToStartAssault(Vector3 position)
    {
        (isAssaulting, target, seconds, blockLeft, preHit, postHit, hits) = (true, position, 0f, 0f, 0f, 0f, 0);
        Message("OnAssaultStart");
        Message("ToRunTo", position);
    }

    public void ToStopAssault() => isAssaulting = false;

    public void ToKeepCloseTo(KeepCloseTo keep) => StopHere();

    public void OnThreatPosition(Vector3 position) => target = position;

    public void OnPositionUnreachable(Vector3 place) => StopHere();

    public void OnSuccessfulHit(Hit hit)
    {
        if (isAssaulting && hit.IsMelee && ++hits >= MeleeHits)
            StopHere();
    }

    void StopHere()
    {
        if (!isAssaulting)
            return;
        isAssaulting = false;
        Message("ToStopMoving");
        Message("OnAssaultStop");
        if (Game.Random.NextSingle() < TakeCoverChance)
            Message("ToFindCover");
    }

    bool HasMelee => UseMeleeIfPossible && Motor is { EquippedWeapon.HasMelee: true };

    protected override void Think()
    {
        if (!isAssaulting || Motor is not { } motor)
            return;
        var distance = Vector3.Distance(Transform.Position, target);
        if ((seconds += Time.Delta) > MaxDuration || !HasMelee && distance < NonMeleeDistance)
        {
            StopHere();
            return;
        }
        Message("ToTurnAt", target + Vector3.UnitY);
        if (!HasMelee || distance > MaxMeleeDistance)
        {
            if (postHit <= 0f)
                Message("ToRunTo", target);
            postHit -= Time.Delta;
            return;
        }
        if (distance < MinMeleeDistance || Figure.IsOnHisWay)
            Message("ToStopMoving");
        Strike(motor);
    }

    /// <summary>A short halt that one can see coming, the blow, more while it lands, then the guard.</summary>
    void Strike(CharacterMotor motor)
    {
        if (!motor.IsMeleeReady)
        {
            (blockLeft, postHit, preHit) = (Between(MinBlockDuration, MaxBlockDuration), PostHitFreezeDuration, 0f);
            motor.InputCombo(target);
            return;
        }
        if ((postHit -= Time.Delta) > 0f)
            return;
        if (hits > 0 && (blockLeft -= Time.Delta) > 0f)
            motor.InputBlock();
        else if ((preHit += Time.Delta) > PreHitFreezeDuration)
            motor.InputMelee(target);
    }
}
