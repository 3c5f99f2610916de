namespace ZarnWorld;

/// <summary>Who sits at a wheel: his body, his skin's colour, and the item ids of what he wears.</summary>
public sealed record DriverLook(bool IsWoman, Color Skin, IReadOnlyList<string> Clothes)
{
    /// <summary>How many different strangers there are.</summary>
    const int Strangers = 6;

    /// <param name="number">The same number is always the same person.</param>
    public static DriverLook Stranger(int number)
    {
        var look = (number % Strangers + Strangers) % Strangers;
        var (isWoman, letter) = look % 2 == 1 ? (true, "f") : (false, "m");
        var skin = Color.Parse(look switch { 0 or 3 => "#E3B48E", 1 or 5 => "#C68E63", 2 => "#8D5B3C", _ => "#F0CDAE" });
        return new(isWoman, skin, [$"hair_{look % 5 + 1}_{letter}", $"dress_{look}_{letter}", $"pant_0_{letter}", $"shoe_0_{letter}"]);
    }
}
