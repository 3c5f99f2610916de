using System.Numerics;

namespace ZarnCharacter;

/// <summary>Drives a figure by two pads on the glass: one says where he goes, the other where he aims and that he fires.</summary>
[CallOrder(-15)]
public sealed class MobileController : Component, IPlayerController
{
    /// <summary>Degrees and metres within which he aims at somebody by himself.</summary>
    public float AutoAimPrecision = 25f,
        AutoAimDistance = 20f;
    public bool AutoReload = true,
        AutoTakeCover = true;

    /// <summary>Metres ahead that he aims where nobody is.</summary>
    const float FarAhead = 100f;

    /// <summary>He walks for so long first, seconds.</summary>
    const float WalkSeconds = 2f;

    /// <summary>The share of a figure's height at which he aims.</summary>
    const float AimedHeight = 0.8f;
    const float LeastPush = 0.05f;

    /// <summary>Degrees and metres within which he turns to an enemy while the pads lie still.</summary>
    const float WatchedDegrees = 45f,
        WatchedDistance = 9f;

    /// <summary>Metres that he throws where nobody is, and degrees within which he finds somebody.</summary>
    const float ThrowDistance = 12f,
        ThrowDegrees = 60f;

    [Runtime]
    CharacterMotor? motor;

    [Runtime]
    float runTiming;

    // What the pads say, each frame anew: to the right and ahead on the screen.
    [Runtime]
    public Vector2 Movement,
        Aiming;

    [Runtime]
    public bool HasMovement,
        HasAiming,
        IsAllowedToFire;

    /// <summary>A grenade is in his hand for so long, and then flies: at the nearest enemy ahead, else some way on.</summary>
    [Runtime]
    public bool HoldsGrenade;

    /// <summary>Whom he aims at by himself.</summary>
    [Runtime]
    public CharacterMotor? otherTarget { get; private set; }

    /// <summary>For keys and the other devices there is no such rule.</summary>
    protected override void OnDisabled()
    {
        runTiming = 0f;
        (HasMovement, HasAiming, IsAllowedToFire, HoldsGrenade) = (false, false, false, false);
        if (motor.Alive() is { } figure)
            figure.CanRun = true;
    }

    protected override void OnFrame()
    {
        if (!motor)
            motor = GetComponent<CharacterMotor>();
        if (!motor || MobileCamera.Instance.Alive() is not { } camera)
            return;
        if (camera.Target != motor)
            camera.Target = motor;
        motor.AskForLateUpdate(camera);
        if (!motor.started || !motor.IsAlive)
            return;
        Go(motor, camera);
        if (HoldsGrenade)
            motor.InputTakeGrenade();
        else if (motor.HasGrenadeInHand)
            Throw(motor);
        else
            Fight(motor, camera);
        if (AutoTakeCover && (!HasMovement || motor.EntersCoverByWalking))
            motor.InputTakeCover();
    }

    void Go(CharacterMotor motor, MobileCamera camera)
    {
        runTiming = HasMovement ? runTiming + Time.Delta : 0f;
        motor.CanRun = runTiming > WalkSeconds;
        var push = Movement.Length();
        if (!HasMovement || push < LeastPush)
            return;
        var way = Vector3.Normalize(OnGround(Movement, camera));
        motor.InputMovement(new(way, MathF.Min(push, 1f)));
        if (!HasAiming)
            motor.SetBodyTarget(motor.Transform.Position + FarAhead * way);
    }

    static Vector3 OnGround(Vector2 onScreen, MobileCamera camera) => onScreen.X * camera.Right + onScreen.Y * camera.Forward;

    void Fight(CharacterMotor motor, MobileCamera camera)
    {
        if (AutoReload && motor.EquippedWeapon.Gun is { LoadedBulletsLeft: 0 })
            motor.InputReload();
        if (!HasAiming)
        {
            otherTarget = null;
            if (!HasMovement)
                Watch(motor);
            return;
        }
        var ahead = Aiming.Length() > LeastPush ? Vector3.Normalize(OnGround(Aiming, camera)) : motor.Transform.Forward;
        otherTarget = FindTarget(motor, ahead, AutoAimPrecision, AutoAimDistance, onlyEnemies: false);
        var target = otherTarget is { } other ? PlaceToHit(other) : motor.AccurateAimOrigin + FarAhead * ahead;
        motor.SetBodyTarget(target);
        motor.SetAimTarget(target);
        motor.IsEquipped = true;
        motor.InputAim();
        if (IsAllowedToFire)
            motor.InputFire();
    }

    void Throw(CharacterMotor motor)
    {
        var ahead = motor.Transform.Forward;
        motor.InputThrowGrenade(
            FindTarget(motor, ahead, ThrowDegrees, AutoAimDistance, onlyEnemies: true)?.Transform.Position
                ?? motor.Transform.Position + ThrowDistance * ahead
        );
    }

    /// <summary>Who stands still has his enemy before him when he reaches for the other pad.</summary>
    static void Watch(CharacterMotor motor)
    {
        if (FindTarget(motor, motor.Transform.Forward, WatchedDegrees, WatchedDistance, onlyEnemies: true) is not { } enemy)
            return;
        motor.SetBodyTarget(PlaceToHit(enemy));
        motor.SetAimTarget(PlaceToHit(enemy));
    }

    static Vector3 PlaceToHit(CharacterMotor other) => other.Transform.Position + AimedHeight * other.CurrentHeight * Vector3.UnitY;

    /// <summary>The one who lies best ahead among those near enough in sight; nobody who takes no part.</summary>
    static CharacterMotor? FindTarget(CharacterMotor motor, Vector3 ahead, float degrees, float metres, bool onlyEnemies)
    {
        var (found, best) = ((CharacterMotor?)null, MathF.Cos(degrees * MathF.PI / 180f));
        var own = Characters.Get(motor.SceneObject).Actor;
        for (var i = 0; i < Characters.Count; i++)
        {
            var (_, other, actor) = Characters.Get(i);
            if (
                other is not { IsDestroyed: false, IsAlive: true }
                || other == motor
                || actor is { TakesNoPart: true }
                || onlyEnemies && !AIUtil.CompareTeams(own, actor, ActorTeam.Enemy)
            )
                continue;
            var way = (other.Transform.Position - motor.Transform.Position) with { Y = 0f };
            if (way.Length() is var distance && (distance > metres || distance < 0.1f))
                continue;
            if (Vector3.Dot(way / distance, ahead) is var match && match > best && IsInSight(motor, other))
                (found, best) = (other, match);
        }
        return found;
    }

    static bool IsInSight(CharacterMotor motor, CharacterMotor other)
    {
        var (from, to) = (motor.AccurateAimOrigin, PlaceToHit(other));
        return !Physics.Raycast(from, Vector3.Normalize(to - from), out _, Vector3.Distance(from, to), AIUtil.Geometry);
    }
}
