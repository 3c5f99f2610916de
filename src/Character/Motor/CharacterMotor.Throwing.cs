using System.Numerics;

namespace ZarnCharacter;

/// <remarks>Grenades: taking one out, turning to the target, and throwing.</remarks>
public sealed partial class CharacterMotor
{
    /// <summary>Angle to the direction of the throw, in degrees, below which the arm starts to move.</summary>
    const float ThrowFacing = 30f;

    const int MaxPathPoints = 128;

    /// <summary>Name of an optional object below a hand's bone that marks where the palm closes.</summary>
    public const string GripName = "Grip";

    [Runtime]
    internal readonly TimedAction Throwing = new(0.45f);

    [Runtime]
    readonly Vector3[] throwPath = new Vector3[MaxPathPoints];

    [Runtime]
    bool hasTakenGrenade;

    [Runtime]
    bool isThrowing;

    [Runtime]
    bool isThrowingLeft;

    [Runtime]
    float throwBodyAngle;

    [Runtime]
    Vector3 throwTarget;

    [Runtime]
    Vector3 throwVelocity;

    [Runtime]
    Vector3 throwOrigin;

    [Runtime]
    SceneObject? leftGrenade;

    [Runtime]
    SceneObject? rightGrenade;

    /// <summary>
    /// Whether the left hand throws. On the left side of a cover, the left hand is preferred; everywhere else, the right hand is.
    /// </summary>
    public bool IsThrowingLeft => cover.IsStandingLeft ? Grenade.Left || leftGrenade : !Grenade.Right && !rightGrenade;

    /// <param name="grenade">Template of the grenade. If null, the character's own grenades are used.</param>
    public void InputTakeGrenade(SceneObject? grenade = null)
    {
        if (hasTakenGrenade || isThrowing || !(grenade || Grenade.Left || Grenade.Right))
            return;
        MakeGrenades(grenade);
        hasTakenGrenade = true;
        animator.SetTrigger(MotionNames.TakeGrenade);
    }

    public void InputCancelGrenade() => hasTakenGrenade = false;

    /// <summary>Throws just hard enough to reach the target.</summary>
    public void InputThrowGrenade(Vector3 target, SceneObject? grenade = null)
    {
        var origin = GrenadePath.Origin(this, Util.HorizontalAngle(target - Transform.Position));
        var count = GrenadePath.Calculate(throwPath, origin, target, Grenade.MaxVelocity, Grenade.Gravity, Grenade.Step);
        InputThrowGrenade(throwPath.AsSpan(0, count), Grenade.Step, grenade);
    }

    /// <summary>Throws along a path that was calculated before, such as a preview.</summary>
    /// <param name="step">Seconds between two points of the path.</param>
    public void InputThrowGrenade(ReadOnlySpan<Vector3> path, float step, SceneObject? grenade = null)
    {
        if (path.Length < 2)
            return;
        // The first segment already contains half a step of falling.
        var velocity = (path[1] - path[0]) / step + new Vector3(0f, Grenade.Gravity * step / 2f, 0f);
        InputThrowGrenade(path[0], velocity, path[^1], grenade);
    }

    public void InputThrowGrenade(Vector3 origin, Vector3 velocity, Vector3 target, SceneObject? grenade = null)
    {
        if (isThrowing || !IsAlive || IsClimbing || !(grenade || Grenade.Left || Grenade.Right))
            return;
        isThrowingLeft = IsThrowingLeft;
        hasTakenGrenade = false;
        isThrowing = true;
        throwOrigin = origin;
        throwVelocity = velocity;
        throwTarget = target;
        inputs.TurnsAtOnce = true;
        var angle = Util.HorizontalAngle(velocity);
        throwBodyAngle = cover.In && cover.Main!.IsFront(angle) ? cover.ForwardAngle : angle;
        MakeGrenades(grenade);
    }

    void MakeGrenades(SceneObject? grenade)
    {
        Recreate(ref leftGrenade, grenade ? grenade : Grenade.Left, "LeftHand");
        Recreate(ref rightGrenade, grenade ? grenade : Grenade.Right, "RightHand");
    }

    void Recreate(ref SceneObject? held, SceneObject? template, string hand)
    {
        if (held)
            Destroy(held);
        held = null;
        if (!template)
            return;
        var bone = animator.Avatar.Alive()?.Find(hand) ?? Transform;
        var parent = bone.Find(GripName) ?? bone;
        held = SceneObject.Instantiate(template, parent);
        held.Transform.LocalPosition = Vector3.Zero;
        held.Transform.LocalRotation = Quaternion.Identity;
        held.SetActive(false);
    }

    void UpdateGrenade()
    {
        if (!isThrowing)
        {
            ShowGrenade(hasTakenGrenade, IsThrowingLeft);
            return;
        }
        ShowGrenade(true, isThrowingLeft);
        if (!Throwing.IsUnderWay)
        {
            if (MathF.Abs(Util.AngleBetween(heading, throwBodyAngle)) > ThrowFacing)
                return;
            Throwing.Begin();
            animator.SetTrigger(MotionNames.ThrowGrenade);
        }
        else if (Throwing.Advance())
            InputThrow();
    }

    void ShowGrenade(bool isSeen, bool isLeft)
    {
        if (leftGrenade && leftGrenade.ActiveSelf != (isSeen && isLeft))
            leftGrenade.SetActive(isSeen && isLeft);
        if (rightGrenade && rightGrenade.ActiveSelf != (isSeen && !isLeft))
            rightGrenade.SetActive(isSeen && !isLeft);
    }

    /// <summary>Lets go of the grenade.</summary>
    public void InputThrow()
    {
        if (isThrowing)
            Release(throwVelocity);
    }

    /// <summary>Drops the grenade at the character's feet.</summary>
    void DropGrenade()
    {
        throwOrigin = GrenadePath.Origin(this, heading);
        Release(Vector3.Zero);
    }

    void Release(Vector3 velocity)
    {
        Throwing.End();
        isThrowing = false;
        ref var held = ref isThrowingLeft ? ref leftGrenade : ref rightGrenade;
        if (!held)
            return;
        Launch(held, throwOrigin, velocity);
        held = null;
        if (!IsNetworked)
            return;
        if (IsServer)
            RpcThrow(throwOrigin, velocity);
        else
            CmdThrow(throwOrigin, velocity);
    }

    void Launch(SceneObject thrown, Vector3 origin, Vector3 velocity)
    {
        thrown.SetActive(true);
        thrown.Transform.SetParent(null);
        if (thrown.GetComponent<Grenade>() is not { } grenade)
            return;
        grenade.Activate(0f, SceneObject);
        grenade.Fly(origin, velocity, Grenade.Gravity);
    }

    // ---- Every machine shows the grenade; the server decides what it does ----

    /// <summary>Minimum average time between two throws that the server accepts, in seconds.</summary>
    const float MinThrowInterval = 0.8f;

    /// <summary>
    /// Maximum distance, in meters, between the start of a throw and the character's position on the server. Allows for lag.
    /// </summary>
    const float MaxHandDistance = 6f;

    const int MaxThrowsAtOnce = 2;

    [Runtime]
    RateLimiter? throws;

    [Command]
    public void CmdThrow(
        [Within(-NetworkTransform.MaxCoordinate, NetworkTransform.MaxCoordinate)] Vector3 origin,
        [Within(-100, 100)] Vector3 velocity
    )
    {
        if (ToServer(origin, velocity))
            return;
        throws ??= new(1f / MinThrowInterval, MaxThrowsAtOnce);
        if (
            velocity.Length() > Grenade.MaxVelocity * 1.5f
            || Vector3.Distance(origin, Transform.Position) > MaxHandDistance
            || !throws.Has(Time.ExactNow)
        )
            return;
        throws.Take(Time.ExactNow);
        RpcThrow(origin, velocity);
        ThrowForOthers(origin, velocity);
    }

    [ClientCall]
    public void RpcThrow(Vector3 origin, Vector3 velocity)
    {
        if (ToClients(origin, velocity))
            return;
        if (!IsServer && !IsOwned)
            ThrowForOthers(origin, velocity);
    }

    void ThrowForOthers(Vector3 origin, Vector3 velocity)
    {
        if ((Grenade.Right.Alive() ?? Grenade.Left.Alive()) is { } template)
            Launch(SceneObject.Instantiate(template, origin, Quaternion.Identity), origin, velocity);
    }
}
