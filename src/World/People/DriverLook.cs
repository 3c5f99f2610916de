namespace ZarnWorld;

/// <summary>Who sits at a wheel: his body, his skin's colour, and the item ids of what he wears.</summary>
public sealed record DriverLook(bool IsWoman, Color Skin, IReadOnlyList<string> Clothes)
{
    /// <summary>How many different strangers there are.</summary>
    const int Strangers = 24;

    /// <param name="number">The same number is always the same person.</param>
    public static DriverLook Stranger(int number)
    {
        var look = (number % Strangers + Strangers) % Strangers;
        var (isWoman, letter) = look % 2 == 1 ? (true, "f") : (false, "m");
        // The same shirts come back with other trousers, hair and skin.
        var (shirt, round) = (look % 6, look / 6);
        var skin = Color.Parse(
            ((shirt + round) % 6) switch
            {
                0 or 3 => "#E3B48E",
                1 or 5 => "#C68E63",
                2 => "#8D5B3C",
                _ => "#F0CDAE",
            }
        );
        var hair = (shirt + 2 * round) % 5 + 1;
        return new(isWoman, skin, [$"hair_{hair}_{letter}", $"dress_{shirt}_{letter}", $"pant_{round}_{letter}", $"shoe_{round}_{letter}"]);
    }
}
