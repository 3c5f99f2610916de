using System.Numerics;

namespace ZarnTrials;

/// <summary>For each parking level a clean way into the bay: x and z of marks that the middle of the car passes.</summary>
static class ParkingWays
{
    public sealed record Leg(bool IsBackwards, params Vector2[] Points);

    public static Leg[] Of(string level) => level switch
    {
        "Car park forwards" =>
            [new(false, new(1.6f, -36f), new(0f, -28f), new(-1.6f, -18f), new(-1.8f, -3f), new(-1.1f, 0.9f), new(0.9f, 3.4f), new(3.2f, 4.2f), new(5.9f, 4.2f))],
        "Car park backwards" =>
            [new(true, new(2f, 20f), new(2f, 14.4f), new(1.7f, 12.6f), new(0.6f, 10.8f), new(-1.2f, 9.8f), new(-3f, 9.6f), new(-5.4f, 9.6f)),
                new(false, new(-5.4f, 9.6f), new(-1.6f, 9.6f)), new(true, new(-1.6f, 9.6f), new(-5.9f, 9.6f))],
        "Fuel pump" =>
            [new(false, new(70f, -48f), new(69.2f, -38f), new(65f, -28f), new(62.3f, -21f), new(61.9f, -16f), new(61.9f, -8f))],
        _ => [],
    };
}
