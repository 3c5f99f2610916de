using System.Numerics;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>The player's car in the open world is let go as soon as the world stands around it; only then he sees it.</summary>
static class Arrival
{
    const float GroundSeconds = 20f, CellsSeconds = 5f;
    const float RayStart = 1f, RayLength = 10f;

    public static async Task Wait(Vehicle car)
    {
        if (!await Delay.Until(() => IsOnGround(car), GroundSeconds, car)) Log.Error($"There is no ground under {car.Name}.");
        if (GP_Environment.Instance is not { IsDestroyed: false, IsCovered: true } city) return;
        if (PlaceKeeper.Instance.Alive() is { } places) await places.Fill(car);
        await Delay.Until(() => city is { IsDestroyed: false, IsFilled: true }, CellsSeconds, car);
    }

    /// <summary>Once, when he comes; getting in again he sees the world already.</summary>
    public static void Show(Vehicle car)
    {
        if (GP_Environment.Instance is not { IsDestroyed: false, IsCovered: true } city) return;
        car.RunEngine();
        city.Uncover();
        GamePlayUIManager.Uncover();
    }

    /// <summary>The ground comes before the city, and some way before the car.</summary>
    static bool IsOnGround(Vehicle car) => GP_Environment.Instance && Physics.Raycast(car.Transform.Position + RayStart * Vector3.UnitY, -Vector3.UnitY, out _,
        RayLength, 1 << Layers.Ground);
}
