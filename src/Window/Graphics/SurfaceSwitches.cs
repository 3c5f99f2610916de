using ZarnEngine;

namespace ZarnWindow;

/// <summary>Features of the surface shader that a material needs. Each combination is a separate program.</summary>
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

    /// <summary>Lit by lamps.</summary>
    Lights = 64,

    /// <summary>Neither reflective nor lit by lamps, so lighting per vertex is enough.</summary>
    Matt = 128,

    /// <summary>The texture is overlaid with a much larger copy of itself.</summary>
    Broad = 256,

    /// <summary>Reflects a hall's lamps and walls instead of the sky.</summary>
    Hall = 512,

    /// <summary>
    /// Effects for the highest graphics quality: soft shadows, leaves that move in the wind, and marks for <see cref="PostProcessing"/>.
    /// </summary>
    Rich = 1024,

    /// <summary>Fades out parts that are <see cref="Mesh.Passable"/> and too close to the camera.</summary>
    Fading = 2048,
}

static class SurfaceSwitchesOfMaterials
{
    /// <summary>
    /// Smoothness above which every lit surface shows reflections. Paint, glass, and metal always do. Without reflections, a pixel costs
    /// half as much.
    /// </summary>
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
