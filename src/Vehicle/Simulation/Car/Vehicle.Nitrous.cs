using System.Collections;

namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>Seconds since it last burned.</summary>
    [Runtime]
    float NOSRegenerateTimer;

    [Runtime]
    bool isNOSGettingReady,
        isNOSReady,
        isOneShotNOSActive;

    /// <summary>Seconds that a computer driver's full tank burns, and in which it fills again.</summary>
    const float TankBurns = 4.5f,
        TankFills = 35f;

    /// <summary>A player's bar is his display's, where that has one; a computer driver has a tank of his own.</summary>
    void StepTank()
    {
        var change =
            stats.isNOSActive ? -1f / TankBurns
            : NOSRegenerateTimer >= Behaviour.m_NOSRegenerateTime ? 1f / TankFills
            : 0f;
        stats.NOS = NOSBarValue = Utility.Clamp01(NOSBarValue + change * Time.PhysicsStep);
    }

    /// <summary>The car doesn't use its nitrous up: while it burns or fills, its level is the game's bar.</summary>
    void BoostNOS()
    {
        if (!Settings.useNOS || !Behaviour.useNOS)
        {
            stats.isNOSActive = false;
            stats.NOSBoost = 0f;
            vfx?.EmitNOSFlames(false);
            return;
        }
        if (isNitroBarBurning is null && isAIActive && (!assistant || isAutopilotOn))
            StepTank();
        stats.isNOSActive = !stats.isStationary;
        if (stats.isStationary)
        {
            vfx?.EmitNOSFlames(false);
            return;
        }

        var behaviour = Behaviour;
        stats.NOS = NOSBarValue;
        var canUse = inputs.Direction == 1 && stats.NOS > 0f;
        if (!isNOSReady && !isNOSGettingReady && canUse && inputs.NOS)
        {
            sfx?.NOSStart();
            if (Settings.useNOSDelay)
                StartRoutine(GetNOSReady());
            else
                isNOSReady = true;
        }

        var bottleBefore = stats.bottleNOS;
        var isOneShot = isOneShotNOSActive = Settings.useOneShotNOS && (isOneShotNOSActive || inputs.NOS);
        var isBurning = canUse && isNOSReady && (inputs.NOS || isOneShot && stats.bottleNOS > 0f);
        stats.isNOSActive = isBurning;
        if (isBurning)
        {
            NOSRegenerateTimer = 0f;
            stats.NOS = NOSBarValue;
        }
        else
        {
            if (
                stats.NOS < behaviour.m_NOSCapacity * behaviour.m_NOSBottlesCount
                && NOSRegenerateTimer >= behaviour.m_NOSRegenerateTime
                && inputs.Direction == 1
            )
                stats.NOS = NOSBarValue;
            else if (Settings.useNOSReload)
                NOSRegenerateTimer += Time.PhysicsStep;
            isNOSReady = isOneShotNOSActive = false;
        }

        stats.NOS = Utility.Limit(stats.NOS, 0f, behaviour.m_NOSCapacity * behaviour.m_NOSBottlesCount);
        stats.bottleNOS = BottleLevel(stats.NOS, behaviour.m_NOSCapacity);
        if (isBurning && isOneShot && stats.bottleNOS > bottleBefore)
            isOneShotNOSActive = false; // A new bottle has begun.

        var strength = Settings.useProgressiveNOS && behaviour.m_NOSCapacity > 0f ? stats.bottleNOS / behaviour.m_NOSCapacity : 1f;
        stats.NOSBoost = isBurning ? behaviour.m_NOSBoost * strength : 0f;
        vfx?.EmitNOSFlames(isBurning);
    }

    /// <summary>What is left over whole bottles; nothing left over is a full one.</summary>
    static float BottleLevel(float level, float capacity)
    {
        if (level <= 0f || capacity <= 0f)
            return 0f;
        var rest = level % capacity;
        return rest == 0f ? capacity : rest;
    }

    IEnumerator GetNOSReady()
    {
        isNOSGettingReady = true;
        yield return Wait.Seconds(Settings.NOSDelay);
        (isNOSGettingReady, isNOSReady) = (false, true);
    }
}
