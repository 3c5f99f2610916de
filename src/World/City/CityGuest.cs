using System.Numerics;

namespace ZarnWorld;

/// <summary>Somebody who sits or stands in the city for good: a plain figure from afar, and a real one near the player.</summary>
/// <param name="Feet">Before his chair, if he sits.</param>
/// <param name="Heading">Degrees.</param>
/// <param name="Look">One of the <see cref="PlainFigures"/>.</param>
public readonly record struct CityGuest(Vector3 Feet, float Heading, bool Sits, int Look)
{
    /// <summary>Stands before who sits.</summary>
    internal SceneryModel? Drink => Sits ? StreetFurniture.Drinks[Look % StreetFurniture.Drinks.Length] : null;

    /// <summary>From somebody's feet to his glass.</summary>
    internal static Vector3 ToDrink(float heading) =>
        Util.HorizontalVector(heading) * 0.16f + Util.HorizontalVector(heading + 90f) * 0.1f + StreetFurniture.TableHeight * Vector3.UnitY;

    /// <summary>From afar no picture of a group stands for him.</summary>
    public bool IsAlone { get; init; }

    /// <summary>By day he is elsewhere.</summary>
    public bool OnlyInEvenings { get; init; }

    public bool IsThere => !OnlyInEvenings || Game.Current.Drawing.Surroundings.Darkness > 0f;
}
