using System.Numerics;

namespace ZarnWorld;

/// <summary>How people hold each kind of item: at ease, running, and aiming.</summary>
readonly record struct Holds(Hold Ease, Hold Runs, Hold Aims)
{
    static readonly Hold OnPistol = new()
    {
        Left = new(-0.014f, -0.012f, 0.020f),
        LeftAlong = new(0.50f, -0.15f, 0.85f),
        LeftBack = new(-0.85f, -0.20f, 0.50f),
        LeftPalm = -40f,
    };
    static readonly Hold OnRifle = new()
    {
        Left = new(-0.005f, 0.018f, 0.240f),
        LeftAlong = new(0.62f, 0.25f, 0.75f),
        LeftBack = new(-0.45f, -0.85f, 0.25f),
        LeftPalm = -90f,
        Elbows = 0.15f,
    };
    static readonly Hold OnShotgun = OnRifle with { Left = new(-0.005f, 0.012f, 0.305f) };

    static readonly Holds Pistol = new(
        OnPistol with
        {
            Position = new(0.055f, -0.385f, 0.280f),
            Rotation = new(40f, -14f, 0f),
            Chest = new(3f, 4f, 0f),
        },
        OnPistol with
        {
            Position = new(0.055f, -0.330f, 0.270f),
            Rotation = new(40f, -24f, 0f),
            LeftKeeps = 1f,
            RightKeeps = 0.85f,
        },
        OnPistol with
        {
            Position = new(0.020f, 0.092f, 0.490f),
            Chest = new(7f, 7f, 0f),
            Head = new(3f, 0f, -3f),
            Elbows = 0.25f,
        }
    );
    static readonly Holds Rifle = Long(OnRifle);
    static readonly Holds Shotgun = Long(OnShotgun);
    static readonly Hold OnBlade = new() { LeftKeeps = 1f };
    static readonly Holds Blade = new(
        OnBlade with
        {
            Position = new(0.290f, -0.420f, 0.200f),
            Rotation = new(-28f, -12f, 8f),
            Chest = new(0f, 4f, 0f),
        },
        OnBlade with
        {
            Position = new(0.290f, -0.420f, 0.200f),
            Rotation = new(-28f, -12f, 8f),
            RightKeeps = 0.9f,
        },
        OnBlade with
        {
            Position = new(0.270f, -0.200f, 0.300f),
            Rotation = new(-62f, -16f, 14f),
            Chest = new(4f, 16f, 0f),
            LeftKeeps = 0.3f,
        }
    );

    // Holds for working on a weapon: in front of the chest, muzzle up, in view and within reach of the other hand.
    public static readonly Hold PistolWork = OnPistol with { Position = new(0.060f, -0.190f, 0.300f), Rotation = new(-16f, -16f, 0f) };
    public static readonly Hold RifleWork = OnRifle with
    {
        Position = new(0.140f, -0.230f, 0.215f),
        Rotation = new(-22f, -18f, 0f),
        Chest = new(2f, 14f, 0f),
    };
    public static readonly Hold ShotgunWork = OnShotgun with
    {
        Position = new(0.150f, -0.240f, 0.200f),
        Rotation = new(-12f, -26f, -24f),
        Chest = new(2f, 14f, 0f),
    };

    public static readonly Hold Empty = new() { LeftKeeps = 1f, RightKeeps = 1f };

    /// <summary>Indexed by the number of <see cref="MotionNames.BodyValue"/>; the first is for empty hands.</summary>
    public static readonly Holds[] OfBodies = [default, Pistol, Rifle, Shotgun, Rifle, Blade];

    /// <summary>Returns the left wrist's position on an item and that hand's rotation, or null for items held with one hand.</summary>
    public static (Vector3 Place, Quaternion Turn)? LeftHandOn(HeldItem thing)
    {
        if (thing is not (HeldItem.Pistol or HeldItem.Rifle or HeldItem.Shotgun))
            return null;
        var hold = thing switch
        {
            HeldItem.Pistol => OnPistol,
            HeldItem.Shotgun => OnShotgun,
            _ => OnRifle,
        };
        return HoldingMotion.WristAt(Human.Man, -1f, hold.Left, hold.LeftAlong, hold.LeftBack);
    }

    /// <summary>Returns the holds for a long weapon: stock at the right shoulder, left side ahead.</summary>
    static Holds Long(Hold on) =>
        new(
            on with
            {
                Position = new(0.150f, -0.320f, 0.135f),
                Rotation = new(24f, -48f, 12f),
                Chest = new(3f, 12f, 0f),
            },
            on with
            {
                Position = new(0.130f, -0.330f, 0.185f),
                Rotation = new(-22f, -58f, 10f),
                Chest = new(0f, 4f, 0f),
            },
            on with
            {
                Position = new(0.090f, 0.032f, 0.285f),
                Chest = new(8f, 30f, -2f),
                Head = new(6f, 0f, -10f),
                Elbows = 0.35f,
            }
        );
}
