namespace ZarnTrials;

/// <summary>A road through all streets of the city and around its ring road, in the right-hand lane.</summary>
public static class CityTour
{
    /// <summary>Returns the speed limit in m/s. The ring road has none.</summary>
    public static float LimitAt(RoadSample road) =>
        road.Width switch
        {
            < 3.5f => 8f,
            < 6f => 17f,
            < 8.2f => 24f,
            _ => 90f,
        };

    public static RoadLine Make() => CityRoute.InLanes(CityPlan.Streets.Tour(from: 0));
}
