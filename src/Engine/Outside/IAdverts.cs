namespace ZarnEngine;

/// <summary>A service that shows ads. It raises its events on the main thread.</summary>
public interface IAdverts
{
    event Action? Initialized;
    event Action<AdvertEvent>? StepReached;

    void Initialize(string key);
    void Load(AdvertFormat format, string unit);
    bool IsReady(AdvertFormat format, string unit);
    void Show(AdvertFormat format, string unit);
    void SetBannerVisible(AdvertBanner banner, string unit, bool visible);
}

public enum AdvertFormat
{
    Rewarded,
    Interstitial,
}

public enum AdvertBanner
{
    TopCenter,
    BottomCenterRectangle,
}

public enum AdvertStep
{
    Loaded,
    LoadFailed,
    DisplayFailed,
    Displayed,
    Clicked,
    Hidden,
    RewardReceived,
    RevenuePaid,
}

/// <summary>A step in the life of an ad, with the error's name if it failed.</summary>
public readonly record struct AdvertEvent(AdvertFormat Format, AdvertStep Step, string Error = "");
