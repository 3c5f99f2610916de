using System.Numerics;

namespace ZarnCharacter;

/// <summary>Where he looks, when he fires, and when he goes to look instead.</summary>
public sealed partial class FighterBrain
{
    /// <summary>Who is out of sight for so long is hidden, seconds.</summary>
    const float HiddenAfter = 1f;

    /// <summary>Metres from where he was last seen to the cover that he may have gone behind.</summary>
    const float NearCover = 3f;
    const float EyeHeight = 2f,
        HiddenHeight = 0.5f,
        ObstructionThreshold = 0.4f;

    /// <summary>Seconds until a way that led nowhere is tried again.</summary>
    const float WayCheckWait = 5f;
    const int MostCovers = 16;

    [Runtime]
    readonly Cover?[] nearCovers = new Cover?[MostCovers];

    [Runtime]
    bool hasOpenFire,
        hasCheckedIfTheLastKnownPositionIsNearCover,
        isInDarkness;

    [Runtime]
    float invisibleTime,
        wayCheckWaitsUntil;

    bool IsThreatStale => ThreatAge > InvestigationWait;

    bool HasGun
    {
        get
        {
            if (Motor is { } motor && motor.Weapon.Gun)
                return true;
            foreach (var weapon in inventory.Alive()?.Weapons ?? [])
                if (weapon.Gun)
                    return true;
            return false;
        }
    }

    void OpenFire()
    {
        if (!hasOpenFire)
            Message("ToOpenFire");
        hasOpenFire = true;
    }

    void CloseFire()
    {
        if (hasOpenFire)
            Message("ToCloseFire");
        hasOpenFire = false;
    }

    void TurnToThreat()
    {
        if (Threat is { } threat)
            Message("ToTarget", new ActorTarget(LastKnownThreatPosition, threat.RelativeTopPosition, threat.RelativeStandingTopPosition));
        else if (HasThreat)
        {
            Message("ToTurnAt", LastKnownThreatPosition);
            Message("ToAimAt", LastKnownThreatPosition + Vector3.UnitY);
        }
    }

    /// <summary>True when he goes and looks instead.</summary>
    bool ManageFire(bool looksForCover = true, bool waits = true)
    {
        if (!HasThreat)
        {
            CloseFire();
            return false;
        }
        var isStale = waits && IsThreatStale;
        if (
            looksForCover
            && !CanSeeTheThreat
            && !isStale
            && ThreatCover is null
            && invisibleTime > HiddenAfter
            && !hasCheckedIfTheLastKnownPositionIsNearCover
        )
            GuessHisCover();
        // Only who is out of sight is looked for: one who stands in the open is fought.
        var isLost =
            !CanSeeTheThreat
            && ThreatCover is null
            && invisibleTime > HiddenAfter
            && !(Threat is { } threat && sight.Alive()?.IsInDarkness(threat) is true);
        if (isStale || waits && isLost)
            return GoAndLook();
        FireWithinReach();
        return false;
    }

    void FireWithinReach()
    {
        var reach = sight is { IsActiveAndEnabled: true } eyes ? Figure.GetViewDistance(eyes.Distance, IsAlerted) : 0f;
        if (Vector3.Distance(Transform.Position, LastKnownThreatPosition) >= reach)
            CloseFire();
        else if (!Threat || HasLivingThreat)
            OpenFire();
    }

    /// <summary>Where he vanished there is a cover: he will be behind it.</summary>
    void GuessHisCover()
    {
        hasCheckedIfTheLastKnownPositionIsNearCover = true;
        var (nearest, place, least) = (default(Cover), Vector3.Zero, NearCover);
        var count = Cover.Find(LastKnownThreatPosition, NearCover, nearCovers);
        foreach (var cover in nearCovers.AsSpan(0, count))
        {
            var point = cover!.ClosestPointTo(LastKnownThreatPosition, 0f);
            var distance = Vector3.Distance(point, LastKnownThreatPosition);
            if (
                distance >= least
                || !AIUtil.IsObstructed(
                    Transform.Position + new Vector3(0f, EyeHeight, 0f),
                    point + new Vector3(0f, HiddenHeight, 0f),
                    ObstructionThreshold
                )
            )
                continue;
            (nearest, place, least) = (cover, point, distance);
        }
        if (nearest is null)
            return;
        SetThreat(new(Threat, place, nearest, LastSeenThreatTime));
        hasCheckedIfTheLastKnownPositionIsNearCover = true;
    }

    bool GoAndLook()
    {
        if (Time.Now < wayCheckWaitsUntil)
            return false;
        if (Navigation.FindNearest(LastKnownThreatPosition, NearCover, out var place) && Figure.CanMoveTo(place) && TryInvestigate())
            return true;
        wayCheckWaitsUntil = Time.Now + WayCheckWait;
        CloseFire();
        return false;
    }

    // ---- What else he can do: parts that can do it answer ----

    [Runtime]
    bool assaultCheck,
        callCheck,
        investigationCheck,
        searchCheck,
        hasFoundWaypoints;

    public void AssaultResponse() => assaultCheck = true;

    public void CallResponse() => callCheck = true;

    public void InvestigationResponse() => investigationCheck = true;

    public void SearchResponse() => searchCheck = true;

    bool CanAssault()
    {
        assaultCheck = false;
        Message("AssaultCheck", LastKnownThreatPosition);
        return assaultCheck;
    }

    bool CanInvestigate()
    {
        investigationCheck = false;
        Message("InvestigationCheck");
        return investigationCheck;
    }

    bool CanSearch()
    {
        searchCheck = false;
        Message("SearchCheck");
        return searchCheck;
    }

    bool TryAssault() => CanAssault() && Go(FighterState.assault);

    bool TrySearch() => CanSearch() && Go(FighterState.search);

    bool TryInvestigate()
    {
        if (!CanInvestigate())
            return false;
        Message("ToClearSearchHistory");
        return Go(FighterState.investigate);
    }

    bool Go(FighterState next)
    {
        SetState(next);
        return true;
    }

    void TakeCoverOrAssault()
    {
        if (!TryAssault())
            SetState(FighterState.takeCover);
    }

    void FightOrRunAway()
    {
        if (HasGun)
            SetState(Figure.Cover ? FighterState.fightInCover : FighterState.standAndFight);
        else if (!TryAssault())
            SetState(FighterState.runAway);
    }
}
