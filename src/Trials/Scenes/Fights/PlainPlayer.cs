using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// Plays like a beginner who has just understood the controls: kneels behind cover, rises for a moment, fires at visible enemies, and ducks
/// under heavy fire.
/// </summary>
sealed class PlainPlayer : Component
{
    const float UpSeconds = 2f;
    const float DownSeconds = 1.5f;
    const float ShotSeconds = 0.25f;
    const float Damage = 10f;
    const float Range = 40f;

    /// <summary>The player ducks again after losing this much health since standing up.</summary>
    const float MaxHealthLoss = 25f;

    /// <summary>Time between standing up and the first shot, in seconds.</summary>
    const float AimSeconds = 0.35f;

    /// <summary>Share of shots that hit, 0 to 1.</summary>
    public float Skill = 0.6f;

    /// <summary>Whether the player stands still and does nothing.</summary>
    public bool IsStill;

    [Runtime]
    Actor actor = null!;

    [Runtime]
    CharacterMotor motor = null!;

    [Runtime]
    float time;

    [Runtime]
    float shot;

    [Runtime]
    float healthWhenUp;

    [Runtime]
    float alarm;

    [Runtime]
    bool isUp;

    [Runtime]
    Vector3 home;

    protected override void OnStart()
    {
        actor = GetComponent<Actor>()!;
        motor = GetComponent<CharacterMotor>()!;
        home = Transform.Position;
    }

    protected override void OnFrame()
    {
        if (!actor.IsAlive || IsStill)
            return;
        if (RunFromGrenade())
            return;
        if (!motor.IsInCover)
            actor.InputTakeCover();
        time += Time.Delta;
        if (isUp && (time > UpSeconds || healthWhenUp - actor.Health >= MaxHealthLoss) || !isUp && time > DownSeconds)
        {
            isUp = !isUp;
            time = 0f;
            shot = 0f;
            healthWhenUp = actor.Health;
        }
        var target = FindTarget();
        var aim = target is null ? Transform.Position + new Vector3(0f, 1f, 20f) : target.TopPosition;
        motor.SetBodyTarget(aim);
        motor.SetAimTarget(aim);
        if (!isUp)
            return;
        motor.InputAim();
        if (time < AimSeconds || target is null || (shot += Time.Delta) < ShotSeconds)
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

    /// <summary>Runs from a nearby grenade after a short reaction time, and goes back to cover once it has exploded.</summary>
    /// <returns>True while the player is running away or back.</returns>
    bool RunFromGrenade()
    {
        const float reaction = 0.7f;
        const float margin = 1f;
        foreach (var grenade in GrenadeList.All)
        {
            var offset = (Transform.Position - grenade.Transform.Position) with { Y = 0f };
            if (offset.Length() > grenade.ExplosionRadius + margin)
                continue;
            if ((alarm += Time.Delta) < reaction)
                return false;
            motor.InputLeaveCover();
            // Run behind the cover, where there's the most room.
            actor.InputMoveTo(home - new Vector3(offset.X > 0f ? -5f : 5f, 0f, 5f), 2f);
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
        var (nearest, nearestDistance) = (default(BaseActor), Range);
        var eyes = actor.StandingTopPosition;
        foreach (var other in Actors.All)
            if (
                other.IsAlive
                && other.Side != actor.Side
                && Vector3.Distance(other.Transform.Position, Transform.Position) is var distance
                && distance < nearestDistance
                && !AIUtil.IsObstructed(eyes, other.TopPosition, 0.1f)
            )
            {
                nearest = other;
                nearestDistance = distance;
            }
        return nearest;
    }
}
