using System.Numerics;

namespace ZarnCharacter;

/// <summary>What he does in each frame of a state.</summary>
public sealed partial class FighterBrain
{
    /// <summary>Seconds of backing off, of running away, and of looking round before the gun sinks.</summary>
    const float AvoidDuration = 2f,
        RunAwayDuration = 8f,
        InvestigationFire = 2.5f;

    /// <summary>Seconds after which who is hurt and hasn't got behind a cover fights where he is.</summary>
    const float LongestRetreat = 8f;
    const float ReachedPosition = 1f;

    /// <summary>Share of the distance to keep at which he is near enough.</summary>
    const float CloseEnough = 0.9f;

    /// <summary>There was no room to back off: he stays for as long as the state that came of it.</summary>
    [Runtime]
    bool failedToAvoidInThisState,
        failsToAvoidNext;

    void Act()
    {
        switch (state)
        {
            case FighterState.none:
                SetState(FighterState.patrol);
                break;
            case FighterState.takeCover or FighterState.takeDefenseCover:
                GoToCover();
                break;
            case FighterState.switchCover:
                GoToOtherCover();
                break;
            case FighterState.standAndFight:
                StandAndFight();
                break;
            case FighterState.circle:
                Circle();
                break;
            case FighterState.avoidAndFight:
                AvoidAndFight();
                break;
            case FighterState.runAway:
                RunAway();
                break;
            case FighterState.avoidGrenade:
                AvoidGrenade();
                break;
            case FighterState.retreatToCover:
                RetreatToCover();
                break;
            case FighterState.hideInCover:
                HideInCover();
                break;
            case FighterState.fightInCover:
                FightInCover();
                break;
            case FighterState.keepCloseTo:
                KeepClose();
                break;
            case FighterState.maintainPosition:
                MaintainPosition();
                break;
            case FighterState.assault:
                TurnToThreat();
                ManageFire(waits: false);
                break;
            case FighterState.investigate:
                if (stateTime > InvestigationFire)
                    CloseFire();
                break;
            case FighterState.process:
                ActInProcess();
                break;
        }
    }

    // ---- On the way into a cover ----

    enum CoverHunt
    {
        failed,
        runs,
        found,
    }

    [Runtime]
    CoverHunt coverHunt;

    [Runtime]
    bool hasArmedForCover;

    public void OnCoverSearch() => coverHunt = CoverHunt.runs;

    public void OnFoundCover() => (coverHunt, hasArmedForCover) = (CoverHunt.found, false);

    public void OnNoCover() => coverHunt = CoverHunt.failed;

    void GoToCover()
    {
        if (coverHunt == CoverHunt.found)
        {
            regrouper = null;
            FightOnTheWay();
        }
        else if (coverHunt == CoverHunt.runs)
            TurnToThreat();
        // Who finds no cover near his friends stands with them in the open.
        else if (regrouper.Alive() is { } around)
            ToFindAndMaintainPosition(around);
        else if (!HasLivingThreat)
            SetState(FighterState.idleButAlerted);
        else if (!TryAssault())
            SetState(FighterState.circle);
    }

    void GoToOtherCover()
    {
        if (coverHunt == CoverHunt.found)
            FightOnTheWay();
        else if (coverHunt == CoverHunt.runs)
            TurnToThreat();
        else if (CanSeeTheThreat || Figure.Cover)
            FightOrRunAway();
        else if (!TryInvestigate())
            SetState(FighterState.takeCover);
    }

    void FightOnTheWay()
    {
        if (!hasArmedForCover)
        {
            hasArmedForCover = true;
            Message("ToArm");
            if (HasThreat)
                OpenFire();
            else
                Message("ToFaceWalkDirection");
            if (state == FighterState.switchCover)
                Message("OnCoverSwitch");
        }
        TurnToThreat();
        if (!CheckAvoidance())
            ManageFire(looksForCover: false);
    }

    void RetreatToCover()
    {
        TurnToThreat();
        CheckAvoidance();
        if (coverHunt == CoverHunt.failed || stateTime > LongestRetreat)
            FightOrRunAway();
    }

    // ---- In it ----

    void HideInCover()
    {
        if (CheckAvoidance())
            return;
        KeepAllySpacing();
        if (stateTime > Retreat.HideDuration && HasThreat)
            SetState(FighterState.fightInCover);
    }

    void FightInCover()
    {
        TurnToThreat();
        if (!Figure.Cover)
        {
            SetState(FighterState.takeCover);
            return;
        }
        if (stateTime > CoverSwitchWait)
        {
            SetState(FighterState.switchCover);
            return;
        }
        if (CheckAvoidance())
            return;
        KeepAllySpacing();
        ManageFire();
        CheckGrenades();
    }

    // ---- In the open ----

    void StandAndFight()
    {
        if (stateTime < StandDuration)
        {
            TurnToThreat();
            if (!failedToAvoidInThisState)
                KeepAllySpacing();
            if (CheckAvoidance())
                return;
        }
        else if (!HasThreat)
        {
            SetState(FighterState.idleButAlerted);
            return;
        }
        else if (IsThreatFar)
            TakeCoverOrAssault();
        else if (!TryAssault())
            SetState(FighterState.circle);
        ManageFire();
        CheckGrenades();
    }

    void Circle()
    {
        if (stateTime >= CircleDuration)
        {
            if (IsThreatFar)
                TakeCoverOrAssault();
            else
                FightOrRunAway();
            return;
        }
        TurnToThreat();
        if (!CheckAvoidance())
            ManageFire();
    }

    bool IsThreatFar => Vector3.Distance(Transform.Position, LastKnownThreatPosition) > DistanceToGoToCoverFromStandOrCircle;

    void AvoidAndFight()
    {
        TurnToThreat();
        if (stateTime > AvoidDuration && !IsThreatTooClose)
        {
            if (HasGun)
                SetState(FighterState.standAndFight);
            else
                TryAssault();
        }
        ManageFire();
    }

    void RunAway()
    {
        Message("ToFaceWalkDirection");
        if (stateTime <= RunAwayDuration)
            return;
        if (HasGun)
            SetState(FighterState.standAndFight);
        else
            TryAssault();
    }

    // ---- At a place that somebody gave him ----

    [Runtime]
    KeepCloseTo keepCloseTo;

    [Runtime]
    Vector3 maintainedPosition;

    [Runtime]
    bool maintainsIndefinitely,
        hasReachedMaintained;

    [Runtime]
    float maintainDuration,
        maintainedSince;

    void KeepClose()
    {
        if (Vector3.Distance(Transform.Position, keepCloseTo.Position) < CloseEnough * keepCloseTo.Distance)
        {
            TakeCoverOrAssault();
            return;
        }
        TurnToThreat();
        CheckAvoidance();
        CheckGrenades();
    }

    void MaintainPosition()
    {
        regrouper = null;
        if (!hasReachedMaintained && Vector3.Distance(Transform.Position, maintainedPosition) < ReachedPosition)
        {
            (hasReachedMaintained, maintainedSince) = (true, Time.Now);
            Message("ToCrouch");
        }
        if (!maintainsIndefinitely && hasReachedMaintained && Time.Now - maintainedSince > maintainDuration)
        {
            TakeCoverOrAssault();
            return;
        }
        if (HasThreat)
        {
            TurnToThreat();
            if (IsThreatStale)
            {
                CloseFire();
                DropThreat();
            }
            else
                FireWithinReach();
        }
        if (!maintainsIndefinitely)
            CheckAvoidance();
        CheckGrenades();
    }

    void ActInProcess()
    {
        if (!isCombatProcess)
            return;
        TurnToThreat();
        if (HasThreat)
            OpenFire();
        else
            CloseFire();
    }

    // ---- Hurt ----

    /// <summary>He has hidden for this wound.</summary>
    [Runtime]
    bool hasRetreated;

    void RetreatWhenHurt()
    {
        if (Figure.Health > Retreat.Health)
            hasRetreated = false;
        else if (!hasRetreated && state is FighterState.fightInCover or FighterState.standAndFight or FighterState.circle)
        {
            hasRetreated = true;
            SetState(Figure.Cover ? FighterState.hideInCover : FighterState.retreatToCover);
        }
    }

    // ---- Too near ----

    bool IsThreatTooClose => CanSeeTheThreat && Vector3.Distance(Transform.Position, LastKnownThreatPosition) < AvoidDistance;

    bool CheckAvoidance()
    {
        if (failedToAvoidInThisState || !IsThreatTooClose)
            return false;
        SetState(FighterState.avoidAndFight);
        return true;
    }

    public void OnMoveFromFail()
    {
        if (state != FighterState.avoidAndFight)
            return;
        FightOrRunAway();
        failsToAvoidNext = true;
    }

    /// <summary>Steps aside for a friend who stands in the same place, and goes back later.</summary>
    void KeepAllySpacing()
    {
        var (nearest, least) = (default(BaseActor), AllySpacing);
        foreach (var other in Actors.Listed)
            if (
                !ReferenceEquals(other, Figure)
                && other.IsAlive
                && other.Side == Figure.Side
                && Vector3.Distance(other.Transform.Position, Transform.Position) is var distance
                && distance < least
            )
                (nearest, least) = (other, distance);
        if (nearest is not null)
        {
            if (!isMakingRoom)
                (isMakingRoom, hasTargetBeforeRoom, targetBeforeRoom) = (true, Figure.IsOnHisWay, Figure.MoveTarget);
            var away = (Transform.Position - nearest.Transform.Position) with { Y = 0f };
            Message("ToWalkInDirection", away.LengthSquared() > 1e-4f ? Vector3.Normalize(away) : Transform.Right);
        }
        else if (isMakingRoom)
        {
            isMakingRoom = false;
            if (hasTargetBeforeRoom)
                Message("ToRunTo", targetBeforeRoom);
            else
                Message("ToStopMoving");
        }
    }

    [Runtime]
    bool isMakingRoom,
        hasTargetBeforeRoom;

    [Runtime]
    Vector3 targetBeforeRoom;
}
