namespace ZarnEngine;

public enum SurfaceKind
{
    /// <summary>Lit and opaque.</summary>
    Solid,

    /// <summary>Lit, with holes where the texture's opacity is below one half.</summary>
    Cutout,

    /// <summary>Lit and transparent, like glass.</summary>
    Transparent,

    /// <summary>Car paint, with a clear coat that reflects the sky.</summary>
    Paint,

    /// <summary>Shows its color regardless of the light.</summary>
    Unlit,

    UnlitTransparent,

    /// <summary>Adds its light to what is behind it: flames, glows.</summary>
    Additive,
}

public static class SurfaceKinds
{
    /// <summary>Whether surfaces of this kind are drawn after all opaque ones, from back to front.</summary>
    public static bool IsSeeThrough(this SurfaceKind kind) =>
        kind is SurfaceKind.Transparent or SurfaceKind.UnlitTransparent or SurfaceKind.Additive;
}
