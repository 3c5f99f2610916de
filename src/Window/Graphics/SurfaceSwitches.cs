using ZarnEngine;

namespace ZarnWindow;

/// <summary>What the surface shader must be able to do for a material; each combination is a program of its own.</summary>
[Flags]
enum SurfaceSwitches
{
    None = 0,
    Textured = 1,
    Cutout = 2,
    Glossy = 4,
    Unlit = 8,
    SeeThrough = 16,
    Shadow = 32,

    /// <summary>Stands in the light of lamps.</summary>
    Lights = 64,

    /// <summary>Neither mirrors anything nor stands in a lamp's light: its corners' light is enough.</summary>
    Matt = 128,

    /// <summary>Its texture lies over itself once more, much larger.</summary>
    Broad = 256,

    /// <summary>Mirrors a hall's lamps and walls in place of the sky.</summary>
    Hall = 512,

    /// <summary>
    /// The highest quality's light: soft shadows, air that shines towards the sun, and marks for <see cref="PictureFinish"/>.
    /// </summary>
    Rich = 1024,
}

static class SurfaceSwitchesOfMaterials
{
    /// <summary>Rougher surfaces than this show no reflections: their pixels cost half as much.</summary>
    const float GlossySmoothness = 0.55f;

    public static SurfaceSwitches Of(Material material)
    {
        ref readonly var look = ref material.Look;
        var switches = material.Kind switch
        {
            SurfaceKind.Cutout => SurfaceSwitches.Cutout | SurfaceSwitches.Textured,
            SurfaceKind.Transparent => SurfaceSwitches.SeeThrough | SurfaceSwitches.Glossy,
            SurfaceKind.Paint => SurfaceSwitches.Glossy,
            SurfaceKind.Unlit => SurfaceSwitches.Unlit,
            SurfaceKind.UnlitTransparent or SurfaceKind.Additive => SurfaceSwitches.Unlit | SurfaceSwitches.SeeThrough,
            _ => SurfaceSwitches.None,
        };
        if (look.Texture)
            switches |= SurfaceSwitches.Textured;
        if (look.IsBroad)
            switches |= SurfaceSwitches.Broad;
        if ((switches & SurfaceSwitches.Unlit) == 0 && (look.Smoothness > GlossySmoothness || look.Metallic > 0.3f))
            switches |= SurfaceSwitches.Glossy;
        return switches;
    }

    public static string[] Names(this SurfaceSwitches switches) =>
        [
            .. Enum.GetValues<SurfaceSwitches>()
                .Where(s => s != SurfaceSwitches.None && switches.HasFlag(s))
                .Select(s => s == SurfaceSwitches.SeeThrough ? "SEE_THROUGH" : s.ToString().ToUpperInvariant()),
        ];
}
