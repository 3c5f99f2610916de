using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Somebody who always sits or stands in the same place: a plain figure from a distance, and an animated person near the player.
/// </summary>
/// <param name="Feet">In front of the chair, if the guest sits.</param>
/// <param name="Heading">In degrees.</param>
/// <param name="Look">Index of one of the <see cref="PlainFigures"/>.</param>
public readonly record struct CityGuest(Vector3 Feet, float Heading, bool Sits, int Look)
{
    /// <summary>Drink on the table in front of a seated guest; null if the guest stands.</summary>
    internal SceneryModel? Drink => Sits ? StreetFurniture.Drinks[Look % StreetFurniture.Drinks.Length] : null;

    /// <summary>Returns the offset from a guest's feet to the glass.</summary>
    internal static Vector3 ToDrink(float heading) =>
        Util.HorizontalVector(heading) * 0.16f + Util.HorizontalVector(heading + 90f) * 0.1f + StreetFurniture.TableHeight * Vector3.UnitY;

    /// <summary>
    /// Whether a standing figure is visible from as far away as <see cref="PlainFigures.AloneTo"/>. Otherwise,
    /// <see cref="PlainFigures.StandingTo"/> applies.
    /// </summary>
    public bool IsAlone { get; init; }

    public bool OnlyInEvenings { get; init; }

    public bool IsThere => !OnlyInEvenings || Game.Current.Drawing.Surroundings.Darkness > 0f;
}
