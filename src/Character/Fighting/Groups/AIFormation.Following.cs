using System.Numerics;

namespace ZarnCharacter;

/// <summary>Where a follower goes.</summary>
public sealed partial class AIFormation
{
    /// <summary>Seconds between two new goals, and between two looks for a cover to defend the leader from.</summary>
    const float Refresh = 0.5f,
        CoverInterval = 4f;

    /// <summary>m/s from which the leader counts as moving.</summary>
    const float Moves = 0.4f;
    const float FreeAhead = 2f,
        KneeHeight = 0.25f;

    /// <summary>Metres to his place in a line or square at which he stands.</summary>
    const float InPlace = 0.6f;

    /// <summary>A way so many times longer than the straight line leads round a wall.</summary>
    const float Detour = 1.5f;

    /// <summary>Metres from which on he does all to catch up.</summary>
    const float LeftBehind = 12f;

    /// <summary>Metres beside the leader's line of fire at which he steps out of it, at which he stands well, and ahead of the
    /// muzzle.</summary>
    const float InLine = 0.7f,
        BesideLine = 1.1f,
        LineLength = 15f;

    [Runtime]
    readonly NavigationPath wayToLeader = new();

    [Runtime]
    float refresh,
        coverWait,
        lookWait;

    [Runtime]
    bool isWalkingBeside,
        isSteppingAside,
        isCutOff,
        isGoingStraight,
        defends;

    bool IsMoving => Time.Delta > 0f && travel.Length() / Time.Delta > Moves;

    public bool ShouldRun(Vector3 place) => Vector3.Distance(place, Transform.Position) >= MinRunDistance && (isRunning || MayRun);

    bool MayRun => !stamina || stamina.Stamina / stamina.MaxStamina >= RunStaminaFraction;

    public void MoveTo(Vector3 place)
    {
        isWalkingBeside = false;
        if (refresh > 0f && (Figure.IsOnHisWay || isGoingStraight))
        {
            isWalkingBeside = isGoingStraight;
            return;
        }
        refresh = Refresh;
        var isFar = Vector3.Distance(place, Transform.Position) > LeftBehind && MayRun;
        Message(
            isFar ? "ToSprintTo"
                : ShouldRun(place) ? "ToRunTo"
                : "ToWalkTo",
            place
        );
        Message("ToFaceWalkDirection");
        isGoingStraight = !Figure.IsOnHisWay && Vector3.Distance(place, Transform.Position) > InPlace && Leader;
        if (!isGoingStraight)
            return;
        // No path leads over a street, nor out of a house that shuts behind the leader.
        var straight = (Leader!.AheadOnTrack(Transform.Position) - Transform.Position) with { Y = 0f };
        (isWalkingBeside, refresh) = (true, Refresh / 2f);
        Message(isFar ? "ToSprintInDirection" : "ToRunInDirection", Vector3.Normalize(straight));
    }

    void Follow(AIFormation leader)
    {
        refresh -= Time.Delta;
        var inDanger = hasThreat || leader.hasThreat;
        if (inDanger && Figure.Brain is FighterBrain)
            Defend(leader);
        else if (Formation == FormationType.Free)
            Roam(leader, inDanger ? FreeRoamInDanger : FreeRoamOutOfDanger);
        else
            KeepPlace(leader);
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
        if (defends || (coverWait -= Time.Delta) > 0f)
            return;
        coverWait = CoverInterval;
        Message("OnMaxCoverPivotDistance", CombatDistance);
        Message("ToFindDefenseCover", place);
    }

    void Roam(AIFormation leader, FreeRoamSettings settings)
    {
        defends = false;
        if (StepOutOfFire(leader))
            return;
        if (IsCutOff(leader))
        {
            MoveTo(leader.Transform.Position);
            return;
        }
        var way = (leader.Transform.Position - Transform.Position) with { Y = 0f };
        var distance = way.Length();
        if (distance <= settings.FollowDistance || distance <= settings.MaxDistance && !leader.IsMoving)
        {
            if (isWalkingBeside || distance <= settings.FollowDistance && Figure.IsOnHisWay)
                Message("ToStopMoving");
            isWalkingBeside = false;
            return;
        }
        if (leader.IsMoving && distance <= settings.MaxDistance && TryWalkBeside(leader, way, settings.MaxDistance))
            return;
        MoveTo(leader.Transform.Position - way / distance * settings.FollowDistance);
    }

    /// <summary>Behind a wall or on another floor he may be near, and yet far away.</summary>
    bool IsCutOff(AIFormation leader)
    {
        if ((lookWait -= Time.Delta) > 0f)
            return isCutOff;
        lookWait = Refresh;
        var distance = MathF.Max(Vector3.Distance(leader.Transform.Position, Transform.Position), FreeAhead);
        return isCutOff = AIUtil.Path(Transform.Position, leader.Transform.Position, wayToLeader) && wayToLeader.Length > distance * Detour;
    }

    /// <summary>Nobody stands before the gun of whom he follows.</summary>
    bool StepOutOfFire(AIFormation leader)
    {
        var wasAside = isSteppingAside;
        isSteppingAside = false;
        if (leader.Motor is not { IsAiming: true, EquippedWeapon.Gun: not null } shooter)
            return false;
        var line = (shooter.AimTarget - leader.Transform.Position) with { Y = 0f };
        if (line.LengthSquared() < 0.01f)
            return false;
        line = Vector3.Normalize(line);
        var from = (Transform.Position - leader.Transform.Position) with { Y = 0f };
        var (along, right) = (Vector3.Dot(from, line), new Vector3(line.Z, 0f, -line.X));
        var aside = Vector3.Dot(from, right);
        if (along is <= 0f or > LineLength || MathF.Abs(aside) > (wasAside ? BesideLine : InLine))
            return false;
        var way = aside < 0f ? -right : right;
        if (AIUtil.IsNavigationBlocked(Transform.Position, Transform.Position + way))
            way = -way;
        (isSteppingAside, isWalkingBeside) = (true, true);
        Message("ToRunInDirection", way);
        Message("ToFaceWalkDirection");
        return true;
    }

    /// <summary>Who is ahead of the leader goes the same way rather than towards him.</summary>
    bool TryWalkBeside(AIFormation leader, Vector3 way, float maxDistance)
    {
        var ahead = Vector3.Normalize(leader.travel);
        var along = Vector3.Dot(-way, ahead);
        if (along <= 0f || (-way - ahead * along).Length() > maxDistance)
            return false;
        var knees = Transform.Position + new Vector3(0f, KneeHeight, 0f);
        if (AIUtil.IsObstructed(knees, knees + ahead * FreeAhead))
            return false;
        isWalkingBeside = true;
        Message(leader.isRunning && MayRun ? "ToRunInDirection" : "ToWalkInDirection", ahead);
        Message("ToFaceWalkDirection");
        return true;
    }

    void KeepPlace(AIFormation leader)
    {
        var place = AIUtil.GetClosestStandablePosition(leader.Transform.TransformPoint(Slot()));
        if (Vector3.Distance(place, Transform.Position) > InPlace)
            MoveTo(place);
    }

    /// <summary>Behind the leader: one after the other, or in rows of two.</summary>
    Vector3 Slot() =>
        Formation == FormationType.Line
            ? new(0f, 0f, -Line.Distance * (position + 1))
            : new((position % 2 - 0.5f) * Square.Distance, 0f, -Square.Distance * (position / 2 + 1));
}
