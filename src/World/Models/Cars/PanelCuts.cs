namespace ZarnWorld;

/// <summary>Cuts the painted body into bumpers, skirts, hood and doors, with gaps between them.</summary>
public static class PanelCuts
{
    /// <summary>Height of the skirts above the body's lower edge, in meters.</summary>
    const float SkirtHeight = 0.10f;

    const float DoorOverSkirt = 0.025f;

    static bool IsSide(SkinTriangle t) => t.Zone is (byte)Zone.Front or (byte)Zone.Rear;

    static bool IsLamp(SkinTriangle t) => t.Finish is >= (byte)Finish.HeadLamp and <= (byte)Finish.ReverseLamp;

    public static void Cut(Skin skin, CarShape shape)
    {
        var data = shape.Data;
        Bumper(skin, shape, data.FrontBumper, shape.FrontWheel.Z, data.FrontEnd, Zone.Front, Panel.FrontBumper);
        Bumper(skin, shape, data.RearBumper, shape.RearWheel.Z, data.RearEnd, Zone.Rear, Panel.RearBumper);
        Skirts(skin, shape);
        if (data.Hood.Length > 0)
            Hood(skin, shape);
        foreach (var seam in data.BootSeams)
            Trunk(skin, shape, seam);
        foreach (var door in data.Doors)
            Door(skin, shape, door);
    }

    static void Bumper(Skin skin, CarShape shape, float[] heights, float wheel, float end, Zone zone, Panel panel)
    {
        // The bumper's upper edge is a smooth curve from the car's center line to the wheel arch.
        var reach = MathF.Abs(end - wheel) - shape.ArchRadius;
        float Over(SkinVertex v)
        {
            var t = Math.Clamp(MathF.Abs(end - v.Position.Z) / reach, 0f, 1f);
            return v.Position.Y - float.Lerp(heights[0], heights[1], t * t * (3f - 2f * t));
        }
        bool Here(SkinTriangle t) =>
            t.Zone == (byte)zone && t.Panel == 0 && !IsLamp(t) && MathF.Abs(end - skin.Center(t).Z) < MathF.Abs(end - wheel);
        BodyCuts.Gap(skin, t => Here(t) && t.Finish == (byte)Finish.Paint, Over);
        Take(skin, Here, Over, panel);
    }

    static void Skirts(Skin skin, CarShape shape)
    {
        float Over(SkinVertex v) => v.Position.Y - shape.FloorAt(v.Position) - SkirtHeight;
        bool Here(SkinTriangle t) => IsSide(t) && t.Panel == 0 && IsBetweenWheels(skin.Center(t).Z, shape);
        skin.Cut(Here, Over, t => t with { Panel = (byte)Panel.Skirts });
    }

    /// <summary>Adds unpainted plastic around the arches and along the lower edge.</summary>
    public static void Cladding(Skin skin, CarShape shape)
    {
        var (arch, sill) = (shape.Data.Cladding[0], shape.Data.Cladding[1]);
        skin.Cut(
            t => IsSide(t) && (BodyCuts.IsPainted(t) || t.Finish == (byte)Finish.Gap),
            v =>
                MathF.Min(
                    shape.DistanceToArch(v.Position.Y, v.Position.Z) - arch + MathF.Max(0.3f - v.Normal.X, 0f),
                    v.Position.Y - shape.FloorAt(v.Position) - sill
                ),
            t => t with { Finish = (byte)Finish.Trim }
        );
    }

    static bool IsBetweenWheels(float z, CarShape shape) => z < shape.FrontWheel.Z && z > shape.RearWheel.Z;

    static void Hood(Skin skin, CarShape shape)
    {
        const float FromNose = 0.035f;
        var (rear, part) = (shape.Data.Hood[0], shape.Data.Hood[1]);
        bool Here(SkinTriangle t) => t.Zone == (byte)Zone.Top && t.Finish == (byte)Finish.Paint;
        var outside = BodyCuts.GapAround(
            skin,
            Here,
            v => v.Position.X - part * (shape.HalfWidth(v.Position.Z) - shape.Data.Levels.Side[^1]),
            v => rear - v.Position.Z,
            v => v.Position.Z - shape.NoseLine(v.Position.X) + FromNose
        );
        Take(skin, t => t.Zone == (byte)Zone.Top, outside, Panel.Hood);
    }

    /// <summary>Cuts one side of the trunk lid or tailgate: from the rear window over the edge and down to the bumper.</summary>
    static void Trunk(Skin skin, CarShape shape, float part)
    {
        var aside = part * shape.HalfWidth(shape.Data.RearEnd + shape.Data.Tail.Length);
        BodyCuts.Gap(
            skin,
            t =>
                t.Finish == (byte)Finish.Paint
                && t.Panel == 0
                && t.Zone is (byte)Zone.Rear or (byte)Zone.Top
                && skin.Center(t).Z < shape.RearWheel.Z,
            v => v.Position.X - aside
        );
    }

    static void Take(Skin skin, Predicate<SkinTriangle> where, Func<SkinVertex, float> outside, Panel panel) =>
        skin.Mark(
            t => where(t) && t.Finish != (byte)Finish.Gap && outside(new(skin.Center(t), default, default)) < 0f,
            t => t with { Panel = (byte)panel }
        );

    static void Door(Skin skin, CarShape shape, float[] door)
    {
        bool Here(SkinTriangle t) => IsSide(t) && t.Panel == 0 && skin.Vertices[t.A].Normal.X > 0.3f;
        var outside = BodyCuts.GapAround(
            skin,
            t => Here(t) && t.Finish == (byte)Finish.Paint,
            v => v.Position.Z - door[0],
            v => door[1] - v.Position.Z,
            v => shape.FloorAt(v.Position) + SkirtHeight + DoorOverSkirt - v.Position.Y,
            // Above the rear wheel, the door's edge follows the arch.
            v => 0.06f - shape.DistanceToArch(v.Position.Y, v.Position.Z)
        );
        if (door == shape.Data.Doors[0])
            Take(skin, Here, outside, Panel.Door);
    }

    /// <summary>Makes the ledge below the window a part of the front door.</summary>
    public static void CutLedge(Skin skin, float[] door) =>
        skin.Cut(
            t => t.Zone == (byte)Zone.Top && t.Panel == 0 && skin.Vertices[t.A].Position.X > 0.4f,
            v => MathF.Max(v.Position.Z - door[0], door[1] - v.Position.Z),
            t => t with { Panel = (byte)Panel.Door }
        );
}
