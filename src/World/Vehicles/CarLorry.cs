using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// A long lorry that takes a car in at speed. Its rear edge stands at z = 0, one drives in along +z. The ramp slides out from
/// under the floor and comes down; the door is a flap above the way in.
/// </summary>
public static class CarLorry
{
    /// <summary>Metres: tried with every car up to 120 km/h.</summary>
    public const float RampLength = 12f,
        Floor = 1.15f,
        Width = 3.4f,
        Length = 18f;

    /// <summary>The height of the room for a car.</summary>
    public const float Height = 2.9f;

    /// <summary>A step behind that room, where somebody waits for him.</summary>
    public const float StepDepth = 1.3f,
        StepUp = 0.35f;
    const float Wall = 0.16f,
        Thickness = 0.14f,
        CabLength = 2.6f,
        Whole = Length + StepDepth;

    /// <summary>How thick the walls are that lead to the ramp.</summary>
    const float Thick = 0.3f;

    static readonly Color White = new(0.86f, 0.87f, 0.86f),
        Dark = new(0.09f, 0.09f, 0.1f),
        Steel = new(0.42f, 0.44f, 0.47f),
        Orange = new(0.86f, 0.36f, 0.1f),
        Yellow = new(0.95f, 0.74f, 0.15f);

    /// <param name="Ramp">Turns about its upper end.</param>
    /// <param name="Door">Hangs from the roof's rear edge.</param>
    public readonly record struct Parts(SceneObject Lorry, Transform Ramp, Transform Door, LorryInside Inside);

    public static Parts Build(Transform? parent)
    {
        var lorry = new SceneObject("Lorry", parent);
        var builder = new MeshBuilder("Paint");
        Body(lorry, builder);
        Running(builder);
        Cab(lorry, builder);
        var (mesh, slots) = builder.Build("Lorry");
        lorry.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterials) = (mesh, [.. slots.Select(SceneryMaterials.For)]));
        return new(lorry, AddRamp(lorry.Transform), AddDoor(lorry.Transform), LorryInside.Build(lorry.Transform));
    }

    static void Body(SceneObject lorry, MeshBuilder builder)
    {
        var (half, top) = (Width / 2f, Floor + Height);
        var floor = new SceneObject("Floor", lorry.Transform);
        floor.AddComponent<BoxCollider>(static b =>
            (b.Centre, b.Size) = (new(0f, Floor / 2f + 0.2f, Length / 2f), new(Width, Floor - 0.4f, Length))
        );
        floor.SetGround(Ground.Concrete);
        builder.Color = Steel;
        builder.Block(new(0f, Floor - 0.12f, Whole / 2f), new(Width + 2f * Wall, 0.24f, Whole));
        foreach (var side in (float[])[-1f, 1f])
        {
            Solid(White, new(side * (half + Wall / 2f), (Floor + top) / 2f, Whole / 2f), new(Wall, Height, Whole));
            builder.Color = Orange;
            builder.Box(new(side * (half + Wall), Floor + 0.5f, Whole / 2f), new(0.03f, 0.5f, Whole - 0.2f));
            builder.Color = Color.Red;
            builder.Box(new(side * (half - 0.1f), Floor - 0.3f, -0.02f), new(0.3f, 0.14f, 0.06f));
        }
        Solid(White, new(0f, top + Wall / 2f, Whole / 2f), new(Width + 2f * Wall, Wall, Whole));
        Solid(White, new(0f, (Floor + top) / 2f, Whole + Wall / 2f), new(Width + 2f * Wall, Height, Wall));
        // No car gets to whoever stands on the step.
        lorry.AddComponent<BoxCollider>(b =>
            (b.Centre, b.Size) = (new(0f, (Floor + top) / 2f, Length + Wall / 2f), new(Width, Height, Wall))
        );

        void Solid(Color color, Vector3 centre, Vector3 size)
        {
            builder.Slot("Paint").Color = color;
            builder.Block(centre, size);
            lorry.AddComponent<BoxCollider>(b => (b.Centre, b.Size) = (centre, size));
        }
    }

    static void Running(MeshBuilder builder)
    {
        builder.Slot("Paint").Color = Dark;
        foreach (var z in (float[])[2.2f, 3.5f, 4.8f, Whole - 2.2f, Whole + CabLength])
        foreach (var side in (float[])[-1f, 1f])
            builder.Box(new(side * 1.42f, 0.48f, z), new(0.42f, 0.96f, 0.98f));
    }

    static void Cab(SceneObject lorry, MeshBuilder builder)
    {
        Vector3 centre = new(0f, 2f, Whole + 0.6f + CabLength / 2f),
            size = new(2.5f, 2.9f, CabLength);
        builder.Slot("Paint").Color = Orange;
        builder.TaperedBox(centre, size, new(0.94f, 0.86f), -0.1f);
        builder.Color = Dark;
        builder.Box(centre + new Vector3(0f, 0.55f, CabLength / 2f - 0.06f), new(2.1f, 0.9f, 0.08f));
        lorry.AddComponent<BoxCollider>(b => (b.Centre, b.Size) = (centre, size));
    }

    /// <summary>Along −z from its hinge, which is as high as the floor.</summary>
    static Transform AddRamp(Transform lorry)
    {
        var ramp = new SceneObject("Ramp", lorry);
        ramp.Transform.LocalPosition = new(0f, Floor, 0f);
        // A little longer than the way down, so that its end lies on the ground.
        const float length = RampLength + 0.25f;
        Vector3 centre = new(0f, -Thickness / 2f, -length / 2f),
            size = new(Width, Thickness, length);
        var builder = new MeshBuilder("Metal") { Color = Steel * 1.3f };
        builder.Block(centre, size);
        builder.Slot("Paint");
        for (var i = 0; i < 12; i++)
            foreach (var side in (float[])[-1f, 1f])
            {
                builder.Color = i % 2 == 0 ? Yellow : Dark;
                builder.Box(new(side * (Width / 2f - 0.12f), 0.012f, -length * (i + 0.5f) / 12f), new(0.24f, 0.02f, length / 12f));
            }
        var (mesh, slots) = builder.Build("Ramp");
        ramp.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterials) = (mesh, [.. slots.Select(SceneryMaterials.For)]));
        ramp.AddComponent<RigidBody>(static b => b.IsKinematic = true);
        ramp.AddComponent<BoxCollider>(b => (b.Centre, b.Size) = (centre, size));
        ramp.SetGround(Ground.Concrete);
        return ramp.Transform;
    }

    static Transform AddDoor(Transform lorry)
    {
        var door = new SceneObject("Door", lorry);
        door.Transform.LocalPosition = new(0f, Floor + Height, -0.04f);
        Vector3 centre = new(0f, -Height / 2f, 0f),
            size = new(Width, Height, 0.1f);
        var builder = new MeshBuilder("Paint") { Color = White * 0.9f };
        builder.Block(centre, size);
        builder.Color = Steel;
        foreach (var x in (float[])[-1.1f, 0f, 1.1f])
            builder.Box(centre with { X = x }, new(0.07f, Height - 0.2f, 0.16f));
        var (mesh, slots) = builder.Build("Lorry's door");
        door.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterials) = (mesh, [.. slots.Select(SceneryMaterials.For)]));
        door.AddComponent<RigidBody>(static b => b.IsKinematic = true);
        door.AddComponent<BoxCollider>(b => (b.Centre, b.Size) = (centre, size));
        return door.Transform;
    }

    /// <summary>A wall from a kerb to the ramp: with one on each side nobody misses it.</summary>
    /// <param name="kerb">Metres from the lorry's middle to the right; negative for the left one.</param>
    public static SceneObject AddWall(Transform lorry, float kerb)
    {
        const float reach = 46f,
            parts = 8f,
            beforeLorry = -0.4f,
            height = 1.3f;
        var wall = new SceneObject(kerb < 0f ? "Left wall" : "Right wall", lorry);
        var builder = new MeshBuilder("Paint");
        // Its face stands a little further in than the lorry's side, which would catch a car's corner.
        var near = MathF.CopySign(Width / 2f + 0.05f, kerb);
        for (var i = 0; i < parts; i++)
            DrawPart(builder, At(i / parts), At((i + 1f) / parts), height, i % 2 == 0 ? Orange : White);
        // The last one runs straight beside the ramp, as high above its upper end as the others above the street.
        DrawPart(builder, At(1f), new(near, beforeLorry), height + Floor, Orange);
        // Who slides along it at speed would be stopped dead by a seam: the slanting side is one piece, and goes on until the straight one
        // has begun behind it.
        AddSide(wall.Transform, At(0f), At(1f) + 0.5f * Vector2.Normalize(At(1f) - At(0f)), height);
        AddSide(wall.Transform, At(1f) + new Vector2(0f, 0.35f), new(near, beforeLorry), height + Floor);
        var (mesh, slots) = builder.Build(wall.Name);
        wall.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterials) = (mesh, [.. slots.Select(SceneryMaterials.For)]));
        return wall;

        Vector2 At(float part) => new(float.Lerp(kerb, near, part), float.Lerp(-RampLength - reach, -RampLength - 1f, part));
    }

    static void DrawPart(MeshBuilder builder, Vector2 from, Vector2 to, float height, Color color)
    {
        var length = Vector2.Distance(from, to);
        var (place, rotation) = Between(from, to, height);
        builder.Place = Matrix4x4.CreateFromQuaternion(rotation) * Matrix4x4.CreateTranslation(place);
        builder.Slot("Paint").Color = color;
        builder.Block(default, new(Thick, height, length + 0.2f));
        builder.Slot("Warm glow").Color = Color.White;
        builder.Box(new(0f, height / 2f + 0.12f, length / 2f - 0.4f), new(0.16f, 0.2f, 0.16f));
        builder.Place = Matrix4x4.Identity;
    }

    static void AddSide(Transform wall, Vector2 from, Vector2 to, float height)
    {
        var side = new SceneObject("Side", wall);
        (side.Transform.LocalPosition, side.Transform.LocalRotation) = Between(from, to, height);
        side.AddComponent<BoxCollider>(b => b.Size = new(Thick, height, Vector2.Distance(from, to)));
    }

    static (Vector3 Place, Quaternion Rotation) Between(Vector2 from, Vector2 to, float height)
    {
        var (middle, way) = ((from + to) / 2f, to - from);
        return (new(middle.X, height / 2f, middle.Y), Rotations.FromEuler(0f, MathF.Atan2(way.X, way.Y) * 180f / MathF.PI, 0f));
    }
}
