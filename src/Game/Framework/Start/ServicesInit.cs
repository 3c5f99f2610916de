namespace ZarnStudios;

/// <summary>Starts the collection of analytics.</summary>
public sealed class ServicesInit : Component
{
    protected override async void OnCreated()
    {
        var analytics = Game.Current.Outside.Analytics;
        await analytics.Initialize();
        analytics.StartCollection();
        Log.Info("Analytics collection started");
    }
}
