namespace ZarnStudios;

/// <remarks>Ad formats that are ready to use, but that the game doesn't show yet.</remarks>
public sealed partial class ADSManager
{
    public void LoadInterstitial() => Service.Load(AdvertFormat.Interstitial, Settings.InterstitialUnit);

    public void ShowInterstitial()
    {
        if (Service.IsReady(AdvertFormat.Interstitial, Settings.InterstitialUnit))
            Service.Show(AdvertFormat.Interstitial, Settings.InterstitialUnit);
    }

    public void ToggleBannerVisibility() =>
        Service.SetBannerVisible(AdvertBanner.TopCenter, Settings.BannerUnit, isBannerShowing = !isBannerShowing);

    public void ToggleMRecVisibility() =>
        Service.SetBannerVisible(AdvertBanner.BottomCenterRectangle, Settings.RectangleUnit, isMRecShowing = !isMRecShowing);

    void OnInterstitialEvent(AdvertEvent news)
    {
        switch (news.Step)
        {
            case AdvertStep.Loaded:
                Log.Info("Interstitial loaded");
                interstitialRetryAttempt = 0;
                break;
            case AdvertStep.LoadFailed:
                interstitialRetryAttempt++;
                Log.Info("Interstitial failed to load with error code: " + news.Error);
                CallLater(LoadInterstitial, SecondsBeforeTry(interstitialRetryAttempt));
                break;
            case AdvertStep.DisplayFailed:
                Log.Info("Interstitial failed to display with error code: " + news.Error);
                LoadInterstitial();
                break;
            case AdvertStep.Hidden:
                Log.Info("Interstitial dismissed");
                LoadInterstitial();
                break;
            case AdvertStep.RevenuePaid:
                Log.Info("Interstitial revenue paid");
                break;
        }
    }
}
