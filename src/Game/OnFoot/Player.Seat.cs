using System.Numerics;

namespace ZarnStudios;

/// <remarks>Getting into a car and out of it. The animation moves the character, in the same way on every screen.</remarks>
public sealed partial class Player
{
    /// <summary>Seconds after which the view moves from the character's shoulder to the car.</summary>
    const float CameraDelaySeconds = 0.6f;

    const float StandingHeight = 1.8f;

    /// <summary>Height of the top of the head above the head's bone, in meters.</summary>
    const float HeadTopOffset = 0.22f;

    /// <summary>True while the character gets into a car or out of it, or is held in place.</summary>
    [Runtime]
    public bool IsChangingSeat { get; private set; }

    /// <summary>Height of the top of the head above the feet, in meters: standing, or bent to get into a car.</summary>
    public float Height =>
        IsChangingSeat && Body?.Skeleton.Find("Head") is { } head ? head.Position.Y + HeadTopOffset - Transform.Position.Y : StandingHeight;

    [ClientCall]
    public void RpcTakeCar(NetworkIdentity? car, float side)
    {
        if (ToClients(car, side))
            return;
        if (!car || SeatPath.Of(car.GetComponent<CarModel>(), side, Transform.Position.Y) is not { } path)
            return;
        car.GetComponent<NetworkCar>().Alive()?.SwingDoor(side);
        MoveByAnimation();
        path.GetIn(GetComponent<Animator>()!);
        if (IsLocalPlayer)
            LookAtCar(car);
    }

    /// <param name="side">−1 for the driver's door, 1 for the passenger's, 0 if the character already stands beside the car.</param>
    [ClientCall]
    public void RpcGetOutCar(NetworkIdentity? car, float side)
    {
        if (ToClients(car, side))
            return;
        if (side == 0f || !car || SeatPath.Of(car.GetComponent<CarModel>(), side, Transform.Position.Y) is not { } path)
        {
            GetComponent<Animator>()!.Play("Stand");
            Release();
            return;
        }
        car.GetComponent<NetworkCar>().Alive()?.SwingDoor(side);
        MoveByAnimation();
        path.GetOut(GetComponent<Animator>()!);
        StandUp();
    }

    /// <summary>Leaves moving the character to its animation.</summary>
    void MoveByAnimation()
    {
        GetComponent<NetworkTransform>()!.MoveLocally(true);
        SetFree(isFree: false);
    }

    /// <summary>Keeps the character in place until the game releases it.</summary>
    internal void Hold(bool on) => SetFree(isFree: !on);

    /// <summary>While the character isn't free, it ignores input and passes through obstacles.</summary>
    void SetFree(bool isFree)
    {
        IsChangingSeat = !isFree;
        if (GetComponent<CharacterMotor>() is { } motor)
            motor.isGetInCar = !isFree;
        if (GetComponent<CapsuleCollider>() is { } body)
            body.Enabled = isFree;
        if (!IsLocalPlayer)
            return;
        GetComponent<RigidBody>()!.IsKinematic = !isFree;
        if (GetComponent<ThirdPersonInput>() is { } hands)
            hands.Enabled = isFree;
    }

    async void LookAtCar(NetworkIdentity car)
    {
        await Delay.GameSeconds(CameraDelaySeconds, this);
        if (IsLocalPlayer && car && car.GetComponent<TankControllerBase>() is { } wheel)
            wheel.ShowFromBehind();
    }

    async void StandUp()
    {
        await Delay.GameSeconds(SeatPath.Seconds, this);
        Release();
    }

    void Release()
    {
        GetComponent<NetworkTransform>()!.MoveLocally(false);
        SetFree(isFree: true);
    }
}
