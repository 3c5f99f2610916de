using System.Numerics;

namespace ZarnWorld;

/// <summary>Wooden ramps on steel frames for jumps, striped to be visible from afar.</summary>
public static class JumpRamps
{
    public const float Length = 15f;
    public const float Height = 2.7f;
    public const float SlopeLength = 26f;
    public const float SlopeHeight = 2.1f;
    const float HalfWidth = CityJump.HalfWidth;
    const int Steps = 10;
    static readonly Color Planks = new(0.7f, 0.54f, 0.36f);
    static readonly Color Steel = new(0.4f, 0.42f, 0.45f);
    static readonly Color Yellow = new(0.95f, 0.72f, 0.1f);
    static readonly Color Dark = new(0.13f, 0.14f, 0.16f);

    /// <summary>Places a ramp that rises toward +z. Its lip is inclined by 16 degrees.</summary>
    public static void PlaceRamp(Transform parent, Vector3 foot, float heading) =>
        Place(parent, "Jump", foot, heading, Length, static part => Height * MathF.Pow(part, 1.6f), isRising: true);

    /// <summary>Places a landing slope that falls toward +z, so that long jumps land softly, too.</summary>
    public static void PlaceSlope(Transform parent, Vector3 top, float heading) =>
        Place(
            parent,
            "Landing",
            top,
            heading,
            SlopeLength,
            static part => SlopeHeight * (1f - part) * (1f - part * 0.25f),
            isRising: false
        );

    /// <summary>
    /// Length of the open part of the gap, right after the ramp, in meters. Planks cover the rest. At speed, the player doesn't notice
    /// them.
    /// </summary>
    const float OpenGap = 5f;

    /// <summary>Covers most of the gap with planks, up to the landing slope, so that a short jump is enough.</summary>
    public static void PlacePlanks(Transform parent, CityJump jump)
    {
        const float above = 0.03f;
        var builder = new MeshBuilder("Paint");
        var planks = (int)jump.Gap;
        for (var i = (int)OpenGap; i < planks; i++)
        {
            var (from, to) = (i / (float)planks, (i + 1f) / planks);
            builder.Color = Planks * (i % 2 == 0 ? 1f : 0.86f);
            builder.Face(At(-HalfWidth, from), At(-HalfWidth, to), At(HalfWidth, to), At(HalfWidth, from));
        }
        var (mesh, slots) = builder.Build("Planks");
        var deck = new SceneObject("Planks", parent);
        var foot = jump.Foot;
        deck.Transform.SetPositionAndRotation(CityLand.On(foot), Rotations.FromEuler(0f, jump.Heading, 0f));
        deck.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterials) = (mesh, [.. slots.Select(SceneryMaterials.For)]));
        deck.AddComponent<MeshCollider>(c => c.Mesh = mesh);
        deck.SetGround(Ground.Concrete);

        Vector3 At(float aside, float part) =>
            new(aside, float.Lerp(Height, SlopeHeight, part) + above, float.Lerp(Length, jump.LandingAt, part));
    }

    static void Place(Transform parent, string name, Vector3 foot, float heading, float length, Func<float, float> rise, bool isRising)
    {
        const float above = 0.03f;
        var builder = new MeshBuilder("Paint");
        for (var i = 0; i < Steps; i++)
        {
            var (from, to) = (i / (float)Steps, (i + 1f) / Steps);
            Vector3 a = new(-HalfWidth, rise(from) + above, from * length);
            Vector3 b = new(-HalfWidth, rise(to) + above, to * length);
            Vector3 c = b with { X = HalfWidth };
            Vector3 d = a with { X = HalfWidth };
            builder.Color = Planks * (i % 2 == 0 ? 1f : 0.9f);
            builder.Face(a, b, c, d);
            builder.Color = Steel;
            builder.Face(a with { Y = -0.4f }, b with { Y = -0.4f }, b, a);
            builder.Face(d, c, c with { Y = -0.4f }, d with { Y = -0.4f });
            // Stripes along both edges.
            builder.Color = i % 2 == 0 ? Yellow : Dark;
            foreach (var side in (float[])[-1f, 1f])
            {
                var (inner, outer) = (side * (HalfWidth - 0.5f), side * HalfWidth);
                var (left, right) = side < 0f ? (outer, inner) : (inner, outer);
                var up = 0.02f * Vector3.UnitY;
                builder.Face(a with { X = left } + up, b with { X = left } + up, c with { X = right } + up, d with { X = right } + up);
            }
        }
        // The high end is striped, and closed to cars from the wrong side.
        var (end, top) = isRising ? (length, rise(1f)) : (0f, rise(0f));
        for (var i = 0; i < 8; i++)
        {
            builder.Color = i % 2 == 0 ? Yellow : Dark;
            var (left, right) = (-HalfWidth + i, -HalfWidth + i + 1f);
            Vector3 a = new(left, -0.4f, end);
            Vector3 b = new(left, top + above, end);
            Vector3 c = new(right, top + above, end);
            Vector3 d = new(right, -0.4f, end);
            if (isRising)
                builder.Face(d, c, b, a);
            else
                builder.Face(a, b, c, d);
        }
        var (mesh, slots) = builder.Build(name);
        var ramp = new SceneObject(name, parent);
        ramp.Transform.SetPositionAndRotation(foot, Rotations.FromEuler(0f, heading, 0f));
        ramp.AddComponent<MeshRenderer>(r =>
            (r.Mesh, r.SharedMaterials, r.IsStatic) = (mesh, [.. slots.Select(SceneryMaterials.For)], true)
        );
        ramp.AddComponent<MeshCollider>(c => c.Mesh = mesh);
        ramp.SetGround(Ground.Concrete);
    }
}
