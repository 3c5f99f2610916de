using System.Collections;

namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>Time since the nitrous last burned, in seconds.</summary>
    [Runtime]
    float NOSRegenerateTimer;

    [Runtime]
    bool isNOSGettingReady;

    [Runtime]
    bool isNOSReady;

    [Runtime]
    bool isOneShotNOSActive;

    /// <summary>Time, in seconds, in which an AI driver uses up a full tank of nitrous.</summary>
    const float TankBurnSeconds = 4.5f;

    /// <summary>Time, in seconds, in which an AI driver's nitrous tank refills.</summary>
    const float TankFillSeconds = 35f;

    /// <summary>
    /// Uses up or refills the nitrous of an AI driver. The player's level comes from the nitro bar of the HUD, if there is one.
    /// </summary>
    void StepTank()
    {
        float change;
        if (stats.isNOSActive)
            change = -1f / TankBurnSeconds;
        else
            change = NOSRegenerateTimer >= Behaviour.m_NOSRegenerateTime ? 1f / TankFillSeconds : 0f;
        stats.NOS = NOSBarValue = Utility.Clamp01(NOSBarValue + change * Time.PhysicsStep);
    }

    /// <summary>Applies the nitrous boost. For the player, the nitro bar of the HUD sets the level.</summary>
    void BoostNOS()
    {
        if (IsDrivenElsewhere || !Settings.useNOS || !Behaviour.useNOS)
        {
            stats.isNOSActive = false;
            stats.NOSBoost = 0f;
            vfx?.EmitNOSFlames(reported is { } report && report.Has(Signs.Nitrous));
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

    /// <summary>Returns the level of the bottle in use. If only whole bottles are left, it is full.</summary>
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
        isNOSGettingReady = false;
        isNOSReady = true;
    }
}
