namespace ZarnWorld;

/// <summary>What a part of a car's surface is made of; each is one material of the car.</summary>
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

    /// <summary>The paint along a gap, ever darker towards it: so the gap stays a line where it is thinner than a pixel.</summary>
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

    /// <summary>Windows seen from afar: dark and solid.</summary>
    FarGlass,

    /// <summary>What the mirrors show.</summary>
    MirrorGlass,
    DecalLight,
    DecalDark,
    Blue,
    Badge,
    Dial,
}

/// <summary>The object that a piece of surface goes to.</summary>
public enum Panel : byte
{
    Body,
    Door,
    Bonnet,
    FrontBumper,
    RearBumper,
    Skirts,
}

/// <summary>Where on the car a piece of surface lies.</summary>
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
