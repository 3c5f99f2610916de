namespace ZarnTrials;

/// <summary>A road through all streets of the city and round its ring, on the right-hand lane.</summary>
public static class CityTour
{
    /// <summary>m/s; the ring has none.</summary>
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
