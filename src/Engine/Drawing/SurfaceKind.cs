namespace ZarnEngine;

public enum SurfaceKind
{
    /// <summary>Lit and solid.</summary>
    Solid,

    /// <summary>Lit, with clear holes where the texture's opacity is below one half.</summary>
    Cutout,

    /// <summary>Lit and see-through: glass.</summary>
    Transparent,

    /// <summary>Car paint: a clear coat that reflects the sky.</summary>
    Paint,

    /// <summary>Shows its colour whatever the light.</summary>
    Unlit,

    /// <summary>Unlit and see-through.</summary>
    UnlitTransparent,

    /// <summary>Adds its light to what is behind: flames, glows.</summary>
    Additive,
}

public static class SurfaceKinds
{
    /// <summary>Drawn after everything solid, the farthest first.</summary>
    public static bool IsSeeThrough(this SurfaceKind kind) =>
        kind is SurfaceKind.Transparent or SurfaceKind.UnlitTransparent or SurfaceKind.Additive;
}
