namespace ZarnStudios;

/// <summary>The city has three faces, one for each visit in turn: morning haze, a low sun down the avenues, lights at night.</summary>
public static class CityHours
{
    const string VisitsKey = "cityVisits";

    static readonly TimeOfDay[] hours = [TimeOfDay.Morning, TimeOfDay.Evening, TimeOfDay.Night];

    /// <summary>Thin: one finds one's way by what stands far off.</summary>
    public static Haze Haze { get; } = new(0.55f, new(1.02f, 1f, 0.98f)) { Glow = 1.7f };

    public static TimeOfDay Next()
    {
        // Who meet there see the same sun.
        if (OnlineGameSpawner.SharedMatch is { } match)
            return hours[match.ToByteArray()[0] % hours.Length];
        var saved = Game.Current.Preferences;
        var visits = saved.GetInt(VisitsKey);
        saved.SetInt(VisitsKey, visits + 1);
        return hours[visits % hours.Length];
    }
}
