namespace ZarnWorld;

/// <summary>Every place to race or park.</summary>
public static class AllPlaces
{
    public static IReadOnlyList<Place> List { get; } =
    [RacewayPlace.Place, PassPlace.Place, TownPlace.Place, QuarryPlace.Place, MarketPlace.Place, ParkingGaragePlace.Place, HillPlace.Place];
}
