namespace ZarnStudios;

/// <summary>A player's look in the form sent to other machines.</summary>
/// <param name="Clothes">Item IDs.</param>
public readonly record struct SharedLook(bool IsWoman, Color Skin, string[]? Clothes)
{
    public static SharedLook Of(DriverLook look) => new(look.IsWoman, look.Skin, [.. look.Clothes]);

    public DriverLook ToDriver() => new(IsWoman, Skin, Clothes ?? []);
}
