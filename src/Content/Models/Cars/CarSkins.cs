namespace ZarnContent;

/// <summary>The right half of a car, cut into panels and windows: what all its pieces are taken from.</summary>
public sealed class CarSkins
{
    public CarSkins(CarData data, DetailLevel detail)
    {
        Shape = new CarShape(data);
        Body = BodyShell.Build(Shape, detail);
        BodyShell.CutArches(Body, Shape, detail);
        BodyCuts.CutPatches(Body, Shape, detail);
        if (detail == DetailLevel.Near) PanelCuts.Cut(Body, Shape);
        if (data.Cladding.Length > 0) PanelCuts.Cladding(Body, Shape);
        if (data.Bed is { } bed) BodyCuts.OpenBed(Body, Shape, bed);
        if (data.Cabin is { } cabin) Cabin = BuildCabin(cabin, detail);
        Simplify(Body, detail);
        if (Cabin is not null) Simplify(Cabin, detail);
    }

    Skin BuildCabin(CabinData data, DetailLevel detail)
    {
        var cabin = CabinShell.Build(Shape, data, detail);
        if (detail == DetailLevel.Near) BodyCuts.OpenCabin(Body, Shape, CabinShell.Foot(cabin));
        else if (data.IsOpen) BodyCuts.DarkenCabin(Body, CabinShell.Foot(cabin));
        CabinCuts.CutWindows(cabin, data, detail);
        if (detail == DetailLevel.Near && Shape.Data.Doors.Length > 0)
        {
            CabinCuts.CutDoor(cabin, data, Shape.Data.Doors[0]);
            PanelCuts.CutLedge(Body, Shape.Data.Doors[0]);
        }
        return cabin;
    }

    static void Simplify(Skin skin, DetailLevel detail)
    {
        if (detail == DetailLevel.Near) SkinSimplifier.Run(skin, 0.0012f, 2.5f);
        else SkinSimplifier.Run(skin, 0.012f, 14f);
    }

    public CarShape Shape { get; }
    public Skin Body { get; }
    public Skin? Cabin { get; }
}
