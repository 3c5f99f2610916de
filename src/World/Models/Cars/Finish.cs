namespace ZarnWorld;

/// <summary>The materials of a car's surface.</summary>
public enum Finish : byte
{
    Paint,

    /// <summary>Painted like the body: mirrors, handles, door edges.</summary>
    PaintPlain,
    Accent,
    Trim,
    Chrome,
    Glass,
    Gap,

    /// <summary>
    /// Paint beside a gap between panels. It gets darker toward the gap, which keeps the gap visible where it's thinner than a pixel.
    /// </summary>
    GapSide,
    Grille,
    HeadLamp,
    TailLamp,
    BrakeLamp,
    Indicator,
    ReverseLamp,
    Underbody,
    Interior,
    Seat,
    Plate,
    Carbon,

    /// <summary>Dark, opaque windows for distant meshes.</summary>
    FarGlass,

    MirrorGlass,
    DecalLight,
    DecalDark,
    Blue,
    Badge,
    Dial,
}

/// <summary>The object that a triangle of the surface belongs to.</summary>
public enum Panel : byte
{
    Body,
    Door,
    Hood,
    FrontBumper,
    RearBumper,
    Skirts,
}

/// <summary>Where on the car a triangle of the surface lies.</summary>
public enum Zone : byte
{
    Front,
    Rear,
    Top,
    Under,
    Cabin,
    Roof,
    Inside,
}
