namespace ZarnStudios;

/// <summary>How somebody looks, as it travels to those who see him.</summary>
/// <param name="Clothes">Item ids.</param>
public readonly record struct SharedLook(bool IsWoman, Color Skin, string[]? Clothes)
{
    public static SharedLook Of(DriverLook look) => new(look.IsWoman, look.Skin, [.. look.Clothes]);

    public DriverLook ToDriver() => new(IsWoman, Skin, Clothes ?? []);
}
