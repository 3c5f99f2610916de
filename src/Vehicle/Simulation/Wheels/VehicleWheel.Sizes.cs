namespace Rigwork.Core;

public partial class VehicleWheel
{
    const float CentimetresToInches = 0.39370078f;

    // Measured from the model at the first read, unless authored; 0 means not measured.
    internal float radius,
        width,
        height;
    internal int diameter,
        aspect;

    /// <summary>Metres, of the healthy tyre.</summary>
    public float Radius => radius > 0f ? radius : radius = Module?.Bounds.Extents.Y ?? 0f;

    /// <summary>Metres.</summary>
    public float RimRadius => Module is null ? 0f : Diameter * 0.005f / CentimetresToInches;

    /// <summary>The rim's diameter, whole inches.</summary>
    public int Diameter
    {
        get =>
            diameter > 0
                ? diameter
                : diameter = Module is { } module ? (int)MathF.Round(module.RimBounds.Size.Y * 100f * CentimetresToInches) : 0;
        set => diameter = Math.Max(value, 1);
    }

    /// <summary>The tyre's width, metres.</summary>
    public float Width
    {
        get => width > 0f ? width : width = Module is { } module ? module.TireBounds.Size.X : 0f;
        set
        {
            width = Utility.AtLeast(value, 0.001f);
            height = width * Aspect * 0.01f;
        }
    }

    /// <summary>The height of the tyre's wall, metres.</summary>
    public float Height
    {
        get => height > 0f ? height : height = Radius - RimRadius;
        set
        {
            height = Utility.AtLeast(value, 0f);
            aspect = AspectOf(height);
        }
    }

    /// <summary>Wall height in percent of the width.</summary>
    public int Aspect
    {
        get => aspect > 0 ? aspect : aspect = AspectOf(Height);
        set
        {
            aspect = Math.Max(value, 0);
            height = Width * aspect * 0.01f;
        }
    }

    /// <summary>kg·m² of a disc.</summary>
    public float Inertia => mass * 0.5f * CurrentRadius * CurrentRadius;

    int AspectOf(float wall) => Width > 0f ? (int)MathF.Round(wall * 100f / Width) : 0;

    public void RefreshTireThickness()
    {
        if (Module is { } module && module.Model && module.Rim)
            tireThickness = (Radius - RimRadius) * 100f / 3f;
    }

    internal void ForgetSizes()
    {
        radius = width = 0f;
        diameter = 0;
    }
}
