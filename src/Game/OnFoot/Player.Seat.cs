using System.Numerics;

namespace ZarnStudios;

/// <remarks>How he gets into his car and out of it. His motions carry him, on all screens alike.</remarks>
public sealed partial class Player
{
    /// <summary>From the key until he drives, or stands free again.</summary>
    public const float SeatSeconds = 1.2f;

    /// <summary>Then the picture leaves his shoulder for the car.</summary>
    const float LookAfterSeconds = 0.6f;

    /// <summary>In which he comes to the door from where he stood.</summary>
    internal const float StepSeconds = 0.4f;
    const float StandingHeight = 1.8f,
        OverHeadBone = 0.22f; // metres

    /// <summary>He is on his way into a car or out of it.</summary>
    [Runtime]
    public bool IsChangingSeat { get; private set; }

    /// <summary>Metres from the soles to the top of his head: as he stands, or as he stoops into a car.</summary>
    public float Height =>
        IsChangingSeat && Body?.Skeleton.Find("Head") is { } head ? head.Position.Y + OverHeadBone - Transform.Position.Y : StandingHeight;

    [ClientCall]
    public void RpcTakeCar(NetworkIdentity? car, float side)
    {
        if (ToClients(car, side))
            return;
        if (!car || SeatWay.Of(car.GetComponent<CarModel>(), side, Transform.Position.Y) is not { } way)
            return;
        car.GetComponent<NetworkCar>().Alive()?.SwingDoor(side);
        Carry(way, isGettingIn: true);
        GetComponent<Animator>()!.SetTrigger(MotionNames.EnterCar);
        way.StepIn(Transform, StepSeconds);
        if (IsLocalPlayer)
            LookAtCar(car);
    }

    [ClientCall]
    public void RpcGetOutCar(NetworkIdentity? car, float side)
    {
        if (ToClients(car, side))
            return;
        if (!car || SeatWay.Of(car.GetComponent<CarModel>(), side, Transform.Position.Y) is not { } way)
            return;
        car.GetComponent<NetworkCar>().Alive()?.SwingDoor(side);
        Carry(way, isGettingIn: false);
        GetComponent<Animator>()!.Play("Exit car");
        StandUp();
    }

    void Carry(SeatWay way, bool isGettingIn)
    {
        way.Prepare(GetComponent<Animator>()!, isGettingIn);
        GetComponent<NetworkTransform>()!.GoAlone(true);
        Let(go: false);
    }

    /// <summary>He stands where he is until the game lets him go.</summary>
    internal void Hold(bool on) => Let(go: !on);

    /// <summary>In between neither hands nor walls move him.</summary>
    void Let(bool go)
    {
        IsChangingSeat = !go;
        if (GetComponent<CharacterMotor>() is { } motor)
            motor.isGetInCar = !go;
        if (GetComponent<CapsuleCollider>() is { } body)
            body.Enabled = go;
        if (!IsLocalPlayer)
            return;
        GetComponent<RigidBody>()!.IsKinematic = !go;
        if (GetComponent<ThirdPersonInput>() is { } hands)
            hands.Enabled = go;
    }

    async void LookAtCar(NetworkIdentity car)
    {
        await Delay.Milliseconds((int)(LookAfterSeconds * 1000f), this);
        if (IsLocalPlayer && car && car.GetComponent<TankControllerBase>() is { } wheel)
            wheel.ShowFromBehind();
    }

    async void StandUp()
    {
        await Delay.Milliseconds((int)(SeatSeconds * 1000f), this);
        GetComponent<NetworkTransform>()!.GoAlone(false);
        Let(go: true);
    }
}
