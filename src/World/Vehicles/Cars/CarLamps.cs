using System.Numerics;
using Rigwork.Base;
using Rigwork.Core;
using static Rigwork.Base.VehicleLight;

namespace ZarnWorld;

/// <summary>Sets up the lamps of a car, including the one in the cabin.</summary>
static class CarLamps
{
    /// <summary>Distance between a lit lens and the unlit one behind it, in meters.</summary>
    const float LensOffset = 0.004f;

    const float MaxDistance = 150f;
    const float HaloMaxDistance = 260f;

    /// <summary>
    /// Rings of a halo: each one's radius, as a share of the halo's radius, and its brightness. The halo fades like glare in the eye.
    /// </summary>
    static readonly (float Radius, float Light)[] Rings = [(0f, 0.32f), (0.2f, 0.13f), (0.42f, 0.035f), (0.68f, 0.006f), (1f, 0f)];

    static readonly Material Glow = new("Lamp glow") { Kind = SurfaceKind.Additive };
    static readonly Color White = new(1.7f, 1.7f, 1.55f);
    static readonly Color Red = new(1.3f, 0.05f, 0.035f);
    static readonly Color BrightRed = new(2.6f, 0.14f, 0.09f);

    static readonly Material Amber = new("Lit indicator") { Kind = SurfaceKind.Unlit, Color = new(1f, 0.52f, 0.06f) };
    static readonly Material Reversing = new("Lit reversing lamp") { Kind = SurfaceKind.Unlit, Color = new(1f, 0.98f, 0.92f) };

    public static void AddTo(Vehicle vehicle, CarModel model)
    {
        List<VehicleLight> lamps = [];
        var popUp = PopUpLamps.AddTo(model);
        AddGlow(Finish.HeadLamp, White * 1.6f, l => (l.type, l.headlight) = (VehicleLight.Type.Headlight, HeadlightBehaviour.HighBeam));
        AddGlow(Finish.HeadLamp, White, l => (l.type, l.headlight) = (VehicleLight.Type.Headlight, HeadlightBehaviour.LowBeam));
        AddGlow(Finish.BrakeLamp, BrightRed, l => (l.type, l.rearLight) = (VehicleLight.Type.RearLight, RearLightBehaviour.Brake));
        AddGlow(Finish.TailLamp, BrightRed * 0.5f, l => (l.type, l.rearLight) = (VehicleLight.Type.RearLight, RearLightBehaviour.Brake));
        AddGlow(Finish.TailLamp, Red, l => (l.type, l.rearLight) = (VehicleLight.Type.RearLight, RearLightBehaviour.Tail));
        foreach (var side in new[] { Side.Left, Side.Right })
        {
            AddLens("Indicator", Amber, isFront: true, side, [Finish.Indicator], [Finish.HeadLamp], l =>
                (l.type, l.headlight) = (VehicleLight.Type.Headlight, HeadlightBehaviour.Indicator)
            );
            AddLens("Indicator", Amber, isFront: false, side, [Finish.Indicator], [Finish.TailLamp, Finish.BrakeLamp], l =>
                (l.type, l.rearLight) = (VehicleLight.Type.RearLight, RearLightBehaviour.Indicator)
            );
            AddLens("Reversing lamp", Reversing, isFront: false, side, [Finish.ReverseLamp], [Finish.TailLamp, Finish.BrakeLamp], l =>
                (l.type, l.rearLight) = (VehicleLight.Type.RearLight, RearLightBehaviour.Reverse)
            );
        }
        lamps.Add(new(vehicle) { type = VehicleLight.Type.InteriorLight, source = AddCabinLamp(model) });
        vehicle.Lights = [.. lamps];
        foreach (var lamp in lamps)
            if (lamp is { type: VehicleLight.Type.Headlight, headlight: HeadlightBehaviour.LowBeam or HeadlightBehaviour.HighBeam })
                lamp.source = AddBeam(model, isHigh: lamp.headlight == HeadlightBehaviour.HighBeam);

        void AddGlow(Finish finish, Color color, Action<VehicleLight> setUp)
        {
            var inside = finish == Finish.HeadLamp ? popUp : null;
            var renderer = inside ? inside.GetComponent<MeshRenderer>()! : model.Body;
            var slot = Array.FindIndex(renderer.SharedMaterials, m => m?.Name == finish.ToString());
            if (slot < 0)
                return;
            var lamp = new VehicleLight(vehicle)
            {
                emission = EmissionType.Color,
                renderer = renderer,
                materialIndex = slot,
                emissionColor = color,
                popUp = inside,
            };
            setUp(lamp);
            lamps.Add(lamp);
            var isFront = finish == Finish.HeadLamp;
            var isStrong = isFront || lamp.rearLight == RearLightBehaviour.Brake;
            lamp.halo = AddHalo(model, finish, isFront, color, isStrong ? 0.5f : 0.3f);
        }

        void AddLens(
            string name,
            Material lit,
            bool isFront,
            Side side,
            Finish[] ownFinishes,
            Finish[] neighborFinishes,
            Action<VehicleLight> setUp
        )
        {
            // A lamp that has no lens shines through part of the neighboring lens: an indicator through the outer part, a reversing light
            // through the inner part.
            var mesh = CutLens(model.Body, ownFinishes, isFront, side, 0f, 1f)
                ?? (
                    lit == Amber
                        ? CutLens(model.Body, neighborFinishes, isFront, side, 0.62f, 1f)
                        : CutLens(model.Body, neighborFinishes, isFront, side, 0f, 0.3f)
                );
            if (mesh is null)
                return;
            var lens = new SceneObject($"{name} {(isFront ? "front" : "rear")} {side}", model.Body.Transform).AddComponent<MeshRenderer>(
                r =>
                {
                    r.Mesh = mesh;
                    r.SharedMaterial = lit;
                    r.CastsShadow = false;
                    r.DetailOf = model.Transform;
                    r.MaxDistance = MaxDistance;
                    r.Enabled = false;
                }
            );
            var lamp = new VehicleLight(vehicle)
            {
                emission = EmissionType.SwitchObjects,
                technologyType = Technology.LED,
                emissiveRenderer = lens,
                side = side,
            };
            setUp(lamp);
            lamps.Add(lamp);
        }
    }

    /// <summary>Adds a lamp under the roof, between the seats.</summary>
    static VehicleLightSource? AddCabinLamp(CarModel model)
    {
        if (!model.DriverSeat)
            return null;
        var holder = new SceneObject("Cabin lamp", model.Chassis);
        holder.Transform.LocalPosition = (model.DriverSeat.LocalPosition + model.DriverPose.Eyes) with { X = 0f } + 0.12f * Vector3.UnitY;
        holder.Transform.LocalEulerAngles = new(90f, 0f, 0f);
        holder.AddComponent<Light>(static l =>
        {
            l.Kind = LightKind.Spot;
            l.Color = new(1f, 0.86f, 0.66f);
            l.Intensity = 2.5f;
            l.Range = 2.2f;
            l.SpotAngle = 165f;
            l.CastsShadow = false;
            l.Enabled = false;
        });
        return holder.AddComponent<VehicleLightSource>();
    }

    /// <summary>Adds one light source for both headlamps.</summary>
    static VehicleLightSource AddBeam(CarModel model, bool isHigh)
    {
        var holder = new SceneObject(isHigh ? "High beam" : "Low beam", model.Chassis);
        (holder.Transform.LocalPosition, holder.Transform.LocalEulerAngles) = (
            new(0f, 0.75f, model.BodyBounds.Max.Z + 0.1f),
            new(isHigh ? 3f : 8f, 0f, 0f)
        );
        holder.AddComponent<Light>(l =>
        {
            l.Kind = LightKind.Spot;
            l.Color = new(1f, 0.95f, 0.84f);
            l.Intensity = isHigh ? 8f : 5f;
            l.Range = isHigh ? 115f : 52f;
            l.SpotAngle = isHigh ? 70f : 88f;
            l.CastsShadow = false;
            l.Enabled = false;
        });
        return holder.AddComponent<VehicleLightSource>();
    }

    /// <summary>Adds a soft, round glow in front of the lens on each side of the car.</summary>
    static MeshRenderer? AddHalo(CarModel model, Finish finish, bool isFront, Color color, float radius)
    {
        const int Segments = 12;
        List<Vector3> vertices = [];
        List<Color> colors = [];
        List<int> corners = [];
        foreach (var side in new[] { Side.Left, Side.Right })
        {
            if (CutLens(model.Body, [finish], isFront, side, 0f, 1f) is not { } glass)
                continue;
            var away = isFront ? 1f : -1f;
            var center = glass.Bounds.Center with { Z = (isFront ? glass.Bounds.Max.Z : glass.Bounds.Min.Z) + away * 0.05f };
            foreach (var (ring, light) in Rings)
                for (var i = 0; i < Segments; i++)
                {
                    var (sin, cos) = MathF.SinCos(MathF.Tau * i / Segments);
                    vertices.Add(center + new Vector3(cos, sin, 0f) * (radius * ring));
                    colors.Add((color * light) with { A = 1f });
                }
            for (var ring = 0; ring < Rings.Length - 1; ring++)
            for (var i = 0; i < Segments; i++)
            {
                var first = vertices.Count + (ring - Rings.Length) * Segments;
                var (inner, innerNext) = (first + i, first + (i + 1) % Segments);
                corners.AddRange([inner, innerNext + Segments, innerNext, inner, inner + Segments, innerNext + Segments]);
            }
        }
        if (vertices.Count == 0)
            return null;
        // A face is only visible from one side, so turn those at the rear around to face backward.
        if (!isFront)
            for (var i = 0; i < corners.Count; i += 3)
                (corners[i], corners[i + 1]) = (corners[i + 1], corners[i]);
        var mesh = new Mesh
        {
            Name = "Halo",
            Vertices = [.. vertices],
            Colors = [.. colors],
            Submeshes =
            [
                [.. corners],
            ],
        };
        mesh.RecalculateNormals();
        mesh.Changed();
        return new SceneObject(finish + " halo", model.Body.Transform).AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = mesh;
            r.SharedMaterial = Glow;
            r.CastsShadow = false;
            r.DetailOf = model.Transform;
            r.MaxDistance = HaloMaxDistance;
            r.Enabled = false;
        });
    }

    /// <summary>
    /// Copies part of the lens on one side. The range is given as shares of its width, counted from the middle of the car.
    /// </summary>
    internal static Mesh? CutLens(MeshRenderer body, Finish[] finishes, bool isFront, Side side, float from, float to)
    {
        if (body.Mesh is not { } mesh)
            return null;
        var sign = side == Side.Left ? -1f : 1f;
        List<(float Offset, int First, int[] Corners)> glass = [];
        for (var slot = 0; slot < Math.Min(mesh.Submeshes.Length, body.SharedMaterials.Length); slot++)
        {
            if (!Array.Exists(finishes, f => body.SharedMaterials[slot]?.Name == f.ToString()))
                continue;
            var corners = mesh.Submeshes[slot];
            for (var i = 0; i + 2 < corners.Length; i += 3)
            {
                var middle = (mesh.Vertices[corners[i]] + mesh.Vertices[corners[i + 1]] + mesh.Vertices[corners[i + 2]]) / 3f;
                if (middle.X * sign > 0.05f && middle.Z > 0f == isFront)
                    glass.Add((middle.X * sign, i, corners));
            }
        }
        if (glass.Count == 0)
            return null;
        var (min, max) = (glass.Min(static t => t.Offset), glass.Max(static t => t.Offset));
        var taken = glass
            .Where(t => t.Offset >= float.Lerp(min, max, from) - 1e-4f && t.Offset <= float.Lerp(min, max, to) + 1e-4f)
            .SelectMany(static t => (int[])[t.Corners[t.First], t.Corners[t.First + 1], t.Corners[t.First + 2]])
            .ToArray();
        if (taken.Length == 0)
            return null;
        var lens = new Mesh
        {
            Name = "Lens",
            Vertices = [.. taken.Select(c => mesh.Vertices[c] + mesh.Normals[c] * LensOffset)],
            Normals = [.. taken.Select(c => mesh.Normals[c])],
            Submeshes =
            [
                [.. Enumerable.Range(0, taken.Length)],
            ],
        };
        lens.Changed();
        return lens;
    }
}
