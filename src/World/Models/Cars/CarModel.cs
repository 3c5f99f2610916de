using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Where the objects of a car's model are. The car's origin lies on the ground in the middle between the axles;
/// the driver sits on the left.
/// </summary>
public sealed class CarModel : Component
{
    public string CarId { get; set; } = "";

    /// <summary>Holds all but the wheels.</summary>
    [Authored]
    public Transform Chassis { get; set; } = null!;

    /// <summary>One of its materials has "brake" in its name: the brake lamps.</summary>
    [Authored]
    public MeshRenderer Body { get; set; } = null!;

    /// <summary>Front left, front right, rear left, rear right.</summary>
    public CarWheelModel[] Wheels { get; set; } = [];

    /// <summary>Stands at its hinge; +60 degrees about y open it.</summary>
    public Transform? DriverDoor { get; set; }

    /// <summary>The same on the right: −60 degrees open it.</summary>
    public Transform? PassengerDoor { get; set; }
    public Transform? Exhaust { get; set; }

    /// <summary>Lifts the rear wing out of the tail; its child, the blade, turns about its x axis.</summary>
    public Transform? MovingWing { get; set; }

    /// <summary>Turns about its z axis, as the needles do; a positive angle is one to the left for the driver.</summary>
    public Transform? SteeringWheel { get; set; }

    /// <summary>On the cushion, below the driver's hips; looks ahead.</summary>
    public Transform? DriverSeat { get; set; }
    public SittingPose DriverPose { get; set; }

    /// <summary>On the body before the windscreen, in the middle; the car's frame.</summary>
    public Vector3 BonnetTop { get; set; }

    /// <summary>Between the ankles.</summary>
    public Transform? Pedals { get; set; }
    public Transform? RpmNeedle { get; set; }
    public Transform? SpeedNeedle { get; set; }
    public Transform? FuelNeedle { get; set; }

    /// <summary>Corners of the glass in the left mirror and in the right one, in the car's frame.</summary>
    public Vector3[][] MirrorGlasses { get; set; } = [];
    public MeshRenderer? IndicatorLeftLamp { get; set; }
    public MeshRenderer? IndicatorRightLamp { get; set; }
    public MeshRenderer? HandbrakeLamp { get; set; }

    // ---- Paints: this car's own, shared by all its renderers ----

    public Material? BodyPaint { get; set; }
    public Material? BodyPaintPlain { get; set; }
    public Material? RimPaint { get; set; }

    /// <summary>The bounds of the body without wheels and mirrors, in the car's frame.</summary>
    public Bounds BodyBounds { get; set; }

    // ---- Parts to fit ----

    /// <summary>What the car was sold with; a fitted part of the same kind covers it.</summary>
    public StockPart[] Stock { get; set; } = [];

    /// <summary>Metres. Nearer than the first a car shows all its parts, then body and wheels, then one mesh, and at last one of few
    /// corners.</summary>
    public const float MiddleFrom = 12f,
        FarFrom = 40f,
        DistantFrom = 120f;

    /// <summary>They show the whole body from further away.</summary>
    public MeshRenderer[] Levels { get; set; } = [];

    [Runtime]
    Mesh?[]? wholeLevels;

    /// <summary>For a car that nobody drives: nothing else lights them.</summary>
    public void SwitchLampsOn()
    {
        foreach (var material in Body.SharedMaterials)
            material!.Emission = material.Name switch
            {
                nameof(Finish.HeadLamp) => new(0.85f, 0.9f, 1f),
                nameof(Finish.TailLamp) => new(0.5f, 0.02f, 0.02f),
                _ => material.Emission,
            };
    }

    internal void Cover(CarPart part, Transform by) => ChangeCover(StockOf(part, by), 1);

    internal void Uncover(CarPart part, Transform by) => ChangeCover(StockOf(part, by), -1);

    void ChangeCover(StockPart? stock, int change)
    {
        if (stock is null)
            return;
        stock.Cover(change);
        if (stock.Part is not (CarPart.Bonnet or CarPart.RearWing))
            return;
        wholeLevels ??= [.. Levels.Select(l => l.Mesh)];
        var covered = Stock.Where(s => s.IsCovered).Select(s => s.Part).ToList();
        for (var i = 0; i < Levels.Length; i++)
        {
            if (!Levels[i] || wholeLevels[i] is not { } whole)
                continue;
            if (Levels[i].Mesh != whole)
                EngineObject.Destroy(Levels[i].Mesh);
            Levels[i].Mesh = covered.Count == 0 ? whole : LevelMeshes.Without(whole, covered);
        }
    }

    /// <summary>Each wheel has its own rim: the one that the new rim hangs on counts.</summary>
    StockPart? StockOf(CarPart part, Transform by)
    {
        foreach (var stock in Stock)
            if (stock.Part == part && (part != CarPart.Rims || (stock.Renderer.Transform.Parent is { } rim && by.IsChildOf(rim))))
                return stock;
        return null;
    }
}
