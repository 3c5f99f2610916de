namespace ZarnStudios;

public static partial class Events
{
    /// <summary>Ads and their rewards.</summary>
    public static class ADS
    {
        /// <summary>Show an ad of the given kind.</summary>
        public static Event<ADSManager.ADType> ShowAds = new(nameof(ShowAds));

        /// <summary>An ad of the given kind was watched to the end: give its reward.</summary>
        public static Event<ADSManager.ADType> WatchedAd = new(nameof(WatchedAd));
    }
}
