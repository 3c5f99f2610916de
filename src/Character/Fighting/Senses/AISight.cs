using System.Numerics;

namespace ZarnCharacter;

/// <summary>Eyes: tells whom he sees, whom no more, and whom dead.</summary>
public sealed class AISight : AIBase
{
    const float BesideCorner = 0.3f,
        Allowance = 0.4f;

    /// <summary>Metres.</summary>
    public float Distance = 25f;

    /// <summary>Behind a tall cover he looks round the corner, if it is no farther away; metres.</summary>
    public float ObstacleIgnoreDistance = 1f;

    /// <summary>Degrees from edge to edge.</summary>
    public float FieldOfView = 160f;

    /// <summary>Seconds between two looks, more or less: not everybody looks in the same frame.</summary>
    public float UpdateDelay = 0.1f;

    [Runtime]
    readonly List<BaseActor> visible = [],
        previous = [],
        seenDead = [];

    [Runtime]
    float wait;

    public IReadOnlyList<BaseActor> Visible => visible;

    protected override void Think()
    {
        if ((wait -= Time.Delta) > 0f)
            return;
        wait = Between(0.8f, 1.2f) * UpdateDelay;
        Refresh();
    }

    void Refresh()
    {
        previous.Clear();
        previous.AddRange(visible);
        visible.Clear();
        var reach = Reach;
        for (var i = 0; i < Actors.Count; i++)
        {
            var other = Actors.Get(i);
            if (!ReferenceEquals(other, Figure) && !other.TakesNoPart && CanSee(other, reach))
                visible.Add(other);
        }
        for (var i = visible.Count - 1; i >= 0; i--)
        {
            var other = visible[i];
            if (other.IsAlive)
            {
                seenDead.Remove(other);
                if (!previous.Contains(other))
                    Message("OnSeeActor", other);
                continue;
            }
            visible.RemoveAt(i);
            previous.Remove(other);
            if (seenDead.Contains(other))
                continue;
            seenDead.Add(other);
            Message("OnSeeDeath", other);
        }
        foreach (var other in previous)
            if (!visible.Contains(other))
                Message("OnUnseeActor", other);
    }

    float Reach => Figure.GetViewDistance(Distance, (Figure.Brain as FighterBrain)?.IsAlerted ?? Figure.IsAlerted);

    public bool CheckVisibility(BaseActor actor) => CanSee(actor, Reach);

    bool CanSee(BaseActor actor, float reach)
    {
        var target = actor.TopPosition;
        return AIUtil.IsInSight(Figure, target, LookDirection, reach, FieldOfView) || CanSeeRoundCorner(target, reach);
    }

    /// <summary>Who hides sits sideways to the wall, but his mind is on what lies behind it.</summary>
    Vector3 LookDirection => Figure.Cover is null ? Figure.HeadDirection : Figure.BodyLookTarget - Figure.StandingTopPosition;

    bool CanSeeRoundCorner(Vector3 target, float reach)
    {
        if (Figure.Cover is not { IsTall: true } cover)
            return false;
        var eyes = Figure.StandingTopPosition;
        var corner = cover.ClosestCornerTo(eyes, BesideCorner);
        if (
            ((corner - eyes) with { Y = 0f }).Length() > ObstacleIgnoreDistance + BesideCorner
            || Vector3.Distance(eyes, target) > reach
            || !cover.IsFront(Util.HorizontalAngle(target - eyes))
        )
            return false;
        // Along the face that he stands at.
        eyes += cover.Right * Vector3.Dot(corner - eyes, cover.Right);
        return !AIUtil.IsObstructed(eyes, target, Allowance);
    }

    /// <summary>Looks at him between two looks: who has just gone is gone, and whom others pointed at isn't seen by that alone.</summary>
    public void DoubleCheck(BaseActor actor)
    {
        if (CheckVisibility(actor))
            return;
        visible.Remove(actor);
        Message("OnUnseeActor", actor);
    }

    /// <summary>He would be seen by day.</summary>
    public bool IsInDarkness(BaseActor actor)
    {
        var reach = Reach;
        return reach < Distance && Vector3.Distance(Figure.StandingTopPosition, actor.TopPosition) > reach;
    }

    /// <summary>A new enemy is announced like the first one.</summary>
    public void OnNoThreat() => wait = 0f;
}
