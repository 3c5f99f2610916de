namespace ZarnWorld;

/// <summary>The surface of a car's right half, cut into panels and windows. The meshes of the body are made from it.</summary>
public sealed class CarSkins
{
    public CarSkins(CarData data)
    {
        Shape = new CarShape(data);
        Body = BodyShell.Build(Shape);
        BodyShell.CutArches(Body, Shape);
        foreach (var patch in data.Patches)
            BodyCuts.CutPatch(Body, patch);
        PanelCuts.Cut(Body, Shape);
        if (data.Cladding.Length > 0)
            PanelCuts.Cladding(Body, Shape);
        if (data.Bed is { } bed)
            BodyCuts.OpenBed(Body, bed);
        if (data.Cabin is { } cabin)
            Cabin = BuildCabin(cabin);
        Simplify(Body);
        if (Cabin is not null)
            Simplify(Cabin);
    }

    Skin BuildCabin(CabinData data)
    {
        var cabin = CabinShell.Build(Shape, data);
        BodyCuts.OpenCabin(Body, Shape, CabinShell.Foot(cabin));
        CabinCuts.CutWindows(cabin, data);
        if (Shape.Data.Doors.Length > 0)
        {
            CabinCuts.CutDoor(cabin, data, Shape.Data.Doors[0]);
            PanelCuts.CutLedge(Body, Shape.Data.Doors[0]);
        }
        return cabin;
    }

    public CarShape Shape { get; }
    public Skin Body { get; }
    public Skin? Cabin { get; }

    static void Simplify(Skin skin)
    {
        SkinSimplifier.Run(skin, 0.0015f, 3.5f, _ => false);
        // Linings and the underside are in the dark, where coarse meshes and small gaps beside them don't show.
        SimplifyMore(skin, Finish.Interior, 0.005f);
        SimplifyMore(skin, Finish.Underbody, 0.012f);
    }

    /// <summary>Simplifies the parts with this finish, including their open edges.</summary>
    /// <param name="tolerance">Maximum displacement of the surface, in meters.</param>
    internal static void SimplifyMore(Skin skin, Finish finish, float tolerance)
    {
        var part = skin.Extract(t => t.Finish == (byte)finish);
        skin.Remove(t => t.Finish == (byte)finish);
        SkinSimplifier.Run(part, tolerance, 12f, _ => true);
        skin.Append(part);
    }
}
