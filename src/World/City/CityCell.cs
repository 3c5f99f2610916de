using System.Numerics;

namespace ZarnWorld;

/// <summary>A square of the city whose houses and objects are loaded and unloaded together.</summary>
public sealed class CityCell(int column, int row)
{
    /// <summary>In meters. Static objects are merged for drawing in squares of the same size.</summary>
    public const float Size = 64f;

    public int Column { get; } = column;
    public int Row { get; } = row;
    public List<CityThing> Things { get; } = [];

    /// <summary>Center, on the ground.</summary>
    public Vector3 Middle { get; } = OnGround((column + 0.5f) * Size, (row + 0.5f) * Size);

    public static (int Column, int Row) At(Vector3 position) => ((int)MathF.Floor(position.X / Size), (int)MathF.Floor(position.Z / Size));

    static Vector3 OnGround(float x, float z) => new(x, CityLand.Level(new(x, z)), z);

    public override string ToString() => $"City/{Column}_{Row}";
}
