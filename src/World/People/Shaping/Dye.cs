namespace ZarnWorld;

/// <summary>Finish of an area of a figure: a shared material, and a color of its own.</summary>
readonly record struct Dye(FigureMaterial Material, Color Color)
{
    public static Dye Cloth(string color) => new(FigureMaterial.Cloth, Color.Parse(color));

    public static Dye Leather(string color) => new(FigureMaterial.Leather, Color.Parse(color));

    public static Dye Metal(string color) => new(FigureMaterial.Metal, Color.Parse(color));
}

enum FigureMaterial
{
    Skin,
    Hair,
    Cloth,
    Leather,
    Metal,
    Eye,
}
