using System.Numerics;
using Rigwork.Base;

namespace ZarnWorld;

/// <summary>
/// Pop-up headlamps, which lie flat in the hood while they're off. A car has them if its model's headlamp glass faces upward.
/// </summary>
static class PopUpLamps
{
    /// <summary>Height of the lamp below its lid, in meters.</summary>
    const float Depth = 0.13f;

    /// <summary>Distance that the lid stands out of the hood, in meters.</summary>
    const float LidOffset = 0.004f;

    const float Opening = 34f;

    /// <summary>Adds the lamps. Returns null for most cars, which have none.</summary>
    public static PopUpPart? AddTo(CarModel model)
    {
        var body = model.Body;
        // The hood is a separate part, and the lids may extend beyond it.
        var parts = model
            .Stock.Where(static s => s.Part == CarPart.Hood)
            .Select(static s => s.Renderer)
            .Append(body)
            .Where(static r => SlotOf(r) >= 0)
            .ToList();
        var lids = parts
            .Select(static r => CarLamps.CutLens(r, [Finish.HeadLamp], isFront: true, VehicleLight.Side.Right, 0f, 1f))
            .OfType<Mesh>()
            .ToList();
        if (lids.Count == 0 || !AreLids(lids))
            return null;
        var paint = PaintOf(body);
        var glass = parts[0].SharedMaterials[SlotOf(parts[0])];

        // Both lamps are one part that turns around the rear edge of the lids.
        var (min, max) = (
            lids.Select(static l => l.Bounds.Min).Aggregate(Vector3.Min),
            lids.Select(static l => l.Bounds.Max).Aggregate(Vector3.Max)
        );
        var (length, slope) = (max.Z - min.Z, MathF.Atan2(max.Y - min.Y, max.Z - min.Z));
        var solids = new Solids();
        foreach (var side in new[] { -1f, 1f })
        {
            var center = new Vector3(side * (min.X + max.X) / 2f, LidOffset - Depth / 2f, length / 2f);
            solids.UseSlot(0).Box(center, new(max.X - min.X, Depth, length));
            solids.UseSlot(1).Box(center with { Y = center.Y - 0.01f, Z = length }, new((max.X - min.X) * 0.84f, Depth * 0.7f, 0.01f));
        }
        var holder = new SceneObject("Pop-up lamps", body.Transform);
        (holder.Transform.LocalPosition, holder.Transform.LocalEulerAngles) = (
            new(0f, max.Y, min.Z),
            new(slope * (180f / MathF.PI), 0f, 0f)
        );
        holder.AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = solids.Build();
            r.SharedMaterials = [paint, glass];
            r.CastsShadow = false;
            r.DetailOf = model.Transform;
            r.MaxDistance = CarModel.FarFrom;
        });
        // The new lamps replace the model's headlamp glass, so paint that glass like the body.
        foreach (var part in parts)
            Paint(part, paint);
        return holder.AddComponent<PopUpPart>(p => p.OpenAngles = new(-Opening, 0f, 0f));
    }

    /// <summary>
    /// Paints the headlamp glass of a hood that the player installs like the hood itself. Does nothing if the car has no pop-up lamps.
    /// </summary>
    public static void PaintLids(MeshRenderer hood)
    {
        if (CarLamps.CutLens(hood, [Finish.HeadLamp], isFront: true, VehicleLight.Side.Right, 0f, 1f) is { } lid && AreLids([lid]))
            Paint(hood, PaintOf(hood));
    }

    static bool AreLids(IEnumerable<Mesh> glass) => glass.SelectMany(static l => l.Normals).Average(static n => n.Y) >= 0.7f;

    static Material? PaintOf(MeshRenderer part) => Array.Find(part.SharedMaterials, static m => m?.Name.EndsWith("_Body") == true);

    static void Paint(MeshRenderer part, Material? paint)
    {
        part.SharedMaterials = [.. part.SharedMaterials];
        part.SharedMaterials[SlotOf(part)] = paint;
    }

    static int SlotOf(MeshRenderer part) => Array.FindIndex(part.SharedMaterials, static m => m?.Name == nameof(Finish.HeadLamp));
}
