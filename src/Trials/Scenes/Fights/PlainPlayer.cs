using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// Plays as somebody does who has understood the controls, and no more: kneels behind his cover, rises for a moment, fires at whom he
/// sees, and ducks when it gets hot.
/// </summary>
sealed class PlainPlayer : Component
{
    const float UpSeconds = 2f,
        DownSeconds = 1.5f,
        ShotSeconds = 0.25f,
        Damage = 10f,
        Range = 40f;

    /// <summary>Health that he loses before he ducks.</summary>
    const float Enough = 25f;

    /// <summary>Seconds of being up before the first shot.</summary>
    const float Aims = 0.35f;

    /// <summary>0..1: share of his shots that hit.</summary>
    public float Skill = 0.6f;

    /// <summary>Stands there and does nothing.</summary>
    public bool IsStill;

    [Runtime]
    Actor actor = null!;

    [Runtime]
    CharacterMotor motor = null!;

    [Runtime]
    float time,
        shot,
        healthWhenUp,
        alarm;

    [Runtime]
    bool isUp;

    [Runtime]
    Vector3 home;

    protected override void OnStart() =>
        (actor, motor, home) = (GetComponent<Actor>()!, GetComponent<CharacterMotor>()!, Transform.Position);

    protected override void OnFrame()
    {
        if (!actor.IsAlive || IsStill)
            return;
        if (RunFromGrenade())
            return;
        if (!motor.IsInCover)
            actor.InputTakeCover();
        time += Time.Delta;
        if (isUp && (time > UpSeconds || healthWhenUp - actor.Health >= Enough) || !isUp && time > DownSeconds)
            (isUp, time, shot, healthWhenUp) = (!isUp, 0f, 0f, actor.Health);
        var target = FindTarget();
        var aim = target is null ? Transform.Position + new Vector3(0f, 1f, 20f) : target.TopPosition;
        motor.SetBodyTarget(aim);
        motor.SetAimTarget(aim);
        if (!isUp)
            return;
        motor.InputAim();
        if (time < Aims || target is null || (shot += Time.Delta) < ShotSeconds)
            return;
        shot = 0f;
        Alerts.Broadcast(Transform.Position, 20f, AlertType.GunHandling, actor, isDirect: true);
        if (Game.Random.NextSingle() < Skill)
            new Hit(
                target.TopPosition,
                Vector3.Normalize(Transform.Position - target.Transform.Position),
                Damage,
                SceneObject,
                target.SceneObject,
                HitType.Pistol,
                1f
            ).SendTo(target.SceneObject);
    }

    /// <summary>Away from it after a moment, and back when it has gone off.</summary>
    bool RunFromGrenade()
    {
        const float reaction = 0.7f,
            margin = 1f;
        foreach (var grenade in GrenadeList.All)
        {
            var away = (Transform.Position - grenade.Transform.Position) with { Y = 0f };
            if (away.Length() > grenade.ExplosionRadius + margin)
                continue;
            if ((alarm += Time.Delta) < reaction)
                return false;
            motor.InputLeaveCover();
            // Behind him is the most room.
            actor.InputMoveTo(home - new Vector3(away.X > 0f ? -5f : 5f, 0f, 5f), 2f);
            return true;
        }
        if (alarm < reaction)
            return false;
        if (Vector3.Distance(home, Transform.Position) < 0.6f)
        {
            alarm = 0f;
            return false;
        }
        if (GrenadeList.Count == 0)
            actor.InputMoveTo(home, 1f);
        return true;
    }

    BaseActor? FindTarget()
    {
        var (nearest, least) = (default(BaseActor), Range);
        var eyes = actor.StandingTopPosition;
        foreach (var other in Actors.All)
            if (
                other.IsAlive
                && other.Side != actor.Side
                && Vector3.Distance(other.Transform.Position, Transform.Position) is var distance
                && distance < least
                && !AIUtil.IsObstructed(eyes, other.TopPosition, 0.1f)
            )
                (nearest, least) = (other, distance);
        return nearest;
    }
}
