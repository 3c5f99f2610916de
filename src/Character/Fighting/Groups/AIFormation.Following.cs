using System.Numerics;

namespace ZarnCharacter;

/// <summary>Where a follower goes.</summary>
public sealed partial class AIFormation
{
    /// <summary>Seconds between two new goals, and between two looks for a cover to defend the leader from.</summary>
    const float Refresh = 0.5f, CoverInterval = 4f;
    /// <summary>m/s from which the leader counts as moving.</summary>
    const float Moves = 0.4f;
    const float FreeAhead = 2f, KneeHeight = 0.25f;
    /// <summary>Metres to his place in a line or square at which he stands.</summary>
    const float InPlace = 0.6f;

    [Runtime] float refresh, coverWait;
    [Runtime] bool isWalkingBeside, defends;

    bool IsMoving => Time.Delta > 0f && travel.Length() / Time.Delta > Moves;

    public bool ShouldRun(Vector3 place) => Vector3.Distance(place, Transform.Position) >= MinRunDistance && (isRunning || MayRun);
    bool MayRun => !stamina || stamina.Stamina / stamina.MaxStamina >= RunStaminaFraction;

    public void MoveTo(Vector3 place)
    {
        isWalkingBeside = false;
        if (refresh > 0f && Figure.IsOnHisWay) return;
        refresh = Refresh;
        Message(ShouldRun(place) ? "ToRunTo" : "ToWalkTo", place);
        Message("ToFaceWalkDirection");
    }

    void Follow(AIFormation leader)
    {
        refresh -= Time.Delta;
        var inDanger = hasThreat || leader.hasThreat;
        if (inDanger && Figure.Brain is FighterBrain) Defend(leader);
        else if (Formation == FormationType.Free) Roam(leader, inDanger ? FreeRoamInDanger : FreeRoamOutOfDanger);
        else KeepPlace(leader);
    }

    void Defend(AIFormation leader)
    {
        var place = leader.Transform.Position;
        if (Vector3.Distance(place, Transform.Position) > CombatDistance)
        {
            defends = false;
            Message("ToKeepCloseTo", new KeepCloseTo(place, FreeRoamInDanger.MaxDistance));
            return;
        }
        if (defends || (coverWait -= Time.Delta) > 0f) return;
        coverWait = CoverInterval;
        Message("OnMaxCoverPivotDistance", CombatDistance);
        Message("ToFindDefenseCover", place);
    }

    void Roam(AIFormation leader, FreeRoamSettings settings)
    {
        defends = false;
        var way = (leader.Transform.Position - Transform.Position) with { Y = 0f };
        var distance = way.Length();
        if (distance <= settings.FollowDistance || distance <= settings.MaxDistance && !leader.IsMoving)
        {
            if (isWalkingBeside || distance <= settings.FollowDistance && Figure.IsOnHisWay) Message("ToStopMoving");
            isWalkingBeside = false;
            return;
        }
        if (leader.IsMoving && distance <= settings.MaxDistance && TryWalkBeside(leader, way, settings.MaxDistance)) return;
        MoveTo(leader.Transform.Position - way / distance * settings.FollowDistance);
    }

    /// <summary>Who is ahead of the leader goes the same way rather than towards him.</summary>
    bool TryWalkBeside(AIFormation leader, Vector3 way, float maxDistance)
    {
        var ahead = Vector3.Normalize(leader.travel);
        var along = Vector3.Dot(-way, ahead);
        if (along <= 0f || (-way - ahead * along).Length() > maxDistance) return false;
        var knees = Transform.Position + new Vector3(0f, KneeHeight, 0f);
        if (AIUtil.IsObstructed(knees, knees + ahead * FreeAhead)) return false;
        isWalkingBeside = true;
        Message(leader.isRunning && MayRun ? "ToRunInDirection" : "ToWalkInDirection", ahead);
        Message("ToFaceWalkDirection");
        return true;
    }

    void KeepPlace(AIFormation leader)
    {
        var place = AIUtil.GetClosestStandablePosition(leader.Transform.TransformPoint(Slot()));
        if (Vector3.Distance(place, Transform.Position) > InPlace) MoveTo(place);
    }

    /// <summary>Behind the leader: one after the other, or in rows of two.</summary>
    Vector3 Slot() => Formation == FormationType.Line ? new(0f, 0f, -Line.Distance * (position + 1))
        : new((position % 2 - 0.5f) * Square.Distance, 0f, -Square.Distance * (position / 2 + 1));
}
