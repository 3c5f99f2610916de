namespace Rigwork.Core;

public partial class VehicleWheel
{
    const float CentimetersToInches = 0.39370078f;

    // Measured from the model on first use, unless set before. 0 means not measured yet.
    internal float radius;
    internal float width;
    internal float height;
    internal int diameter;
    internal int aspect;

    /// <summary>Radius of the undamaged tire, in meters.</summary>
    public float Radius => radius > 0f ? radius : radius = Module?.Bounds.Extents.Y ?? 0f;

    /// <summary>In meters.</summary>
    public float RimRadius => Module is null ? 0f : Diameter * 0.005f / CentimetersToInches;

    /// <summary>Diameter of the rim, in whole inches.</summary>
    public int Diameter
    {
        get
        {
            if (diameter > 0)
                return diameter;
            return diameter = Module is { } module ? (int)MathF.Round(module.RimBounds.Size.Y * 100f * CentimetersToInches) : 0;
        }
        set => diameter = Math.Max(value, 1);
    }

    /// <summary>Width of the tire, in meters.</summary>
    public float Width
    {
        get
        {
            if (width > 0f)
                return width;
            return width = Module is { } module ? module.TireBounds.Size.X : 0f;
        }
        set
        {
            width = Utility.AtLeast(value, 0.001f);
            height = width * Aspect * 0.01f;
        }
    }

    /// <summary>Height of the tire's sidewall, in meters.</summary>
    public float Height
    {
        get => height > 0f ? height : height = Radius - RimRadius;
        set
        {
            height = Utility.AtLeast(value, 0f);
            aspect = AspectOf(height);
        }
    }

    /// <summary>Height of the sidewall, as a percentage of the width.</summary>
    public int Aspect
    {
        get => aspect > 0 ? aspect : aspect = AspectOf(Height);
        set
        {
            aspect = Math.Max(value, 0);
            height = Width * aspect * 0.01f;
        }
    }

    /// <summary>Moment of inertia in kg·m², approximated by that of a disc.</summary>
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
