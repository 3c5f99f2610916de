namespace ZarnContent;

/// <summary>The right half of a car, cut into panels and windows: what all its pieces are taken from.</summary>
public sealed class CarSkins
{
    public CarSkins(CarData data, DetailLevel detail)
    {
        Shape = new CarShape(data);
        Body = BodyShell.Build(Shape, detail);
        BodyShell.CutArches(Body, Shape);
        BodyCuts.CutPatches(Body, Shape, detail);
        if (detail == DetailLevel.Near) PanelCuts.Cut(Body, Shape);
        if (data.Cladding.Length > 0) PanelCuts.Cladding(Body, Shape);
        if (data.Bed is { } bed) BodyCuts.OpenBed(Body, Shape, bed);
        if (data.Cabin is not { } cabin) return;
        Cabin = CabinShell.Build(Shape, cabin, detail);
        if (detail == DetailLevel.Near) BodyCuts.OpenCabin(Body, Shape, CabinShell.Foot(Cabin));
        else if (cabin.IsOpen) BodyCuts.DarkenCabin(Body, CabinShell.Foot(Cabin));
        CabinCuts.CutWindows(Cabin, cabin, detail);
        if (detail == DetailLevel.Near && data.Doors.Length > 0) CabinCuts.CutDoor(Cabin, cabin, data.Doors[0]);
    }

    public CarShape Shape { get; }
    public Skin Body { get; }
    public Skin? Cabin { get; }
}
