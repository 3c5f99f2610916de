namespace ZarnStudios;

/// <remarks>The analytics reports look for exactly these texts, so even their double spaces must stay.</remarks>
public sealed partial class AnalyticsManager
{
    protected override void OnEnabled()
    {
        Hear(Events.Analytics.InventoryError, InventoryError);
        Hear(Events.UILobby.CareerStoryEnter, CareerStoryEnter);
        Hear(Events.UILobby.CareerStoryRacingEnter, CareerStoryRacingEnter);
        Hear(Events.UILobby.CareerStoryParkingEnter, CareerStoryParkingEnter);
        Hear(Events.Analytics.BuyedCar, BuyedCar);
        Hear(Events.Analytics.RaceFinished, RaceFinished);
        Hear(Events.Analytics.StoryCompleted, StoryCompleted);
        Hear(Events.Analytics.StoryDead, StoryDead);
        Hear(Events.Analytics.ParkCompleted, ParkCompleted);
        Hear(Events.Analytics.Upgraded, Upgraded);
        Hear(Events.Analytics.Customize, Customize);
        Hear(Events.ADS.ShowAds, ShowAds);
        Hear(Events.ADS.WatchedAd, WatchedAd);
        Hear(Events.UIGamePlay.Story1StartAnimation, Story1StartAnimation);
        Hear(Events.UIGamePlay.Story1FriendsUnlocked, Story1FriendsUnlocked);
        Hear(Events.UIGamePlay.Story1DriveCar, Story1DriveCar);
        Hear(Events.UIGamePlay.Story1PoliceOfficeExit, Story1PoliceOfficeExit);
        Hear(Events.UIGamePlay.Story2Started, Story2Started);
        Hear(Events.GamePlay.BaggTrigger, BaggTrigger);
        Hear(Events.UIGamePlay.Story2SpawnCar, Story2SpawnCar);
        Hear(Events.UIGamePlay.Story2BankOfficeExit, Story2BankOfficeExit);
        Hear(Events.UIGamePlay.TutorialEvade, TutorialEvade);
        Hear(Events.UIGamePlay.OpenWorldAnalyticsStarted, OpenWorldAnalyticsStarted);
        Hear(Events.Analytics.ShowedTutorial, ShowedTutorial);
        Hear(Events.Analytics.TutorialRaceFinished, TutorialRaceFinished);
    }

    void InventoryError() => Send("InventoryError :1");

    void CareerStoryEnter(int story) => Send("CareerStoryEnter-new :" + story);

    void CareerStoryRacingEnter(int race) => Send("CareerStoryRacingEnter  :" + RaceIndex);

    void CareerStoryParkingEnter() => Send("CareerStoryParkingEnter  :" + ParkIndex);

    void BuyedCar(string car) => Send("BuyedCar  :" + car);

    void StoryDead(int story, int difficulty) => Send("StoryDead  :" + story + "diff :" + difficulty);

    void Upgraded(string car, string category, string level) =>
        Send("Upgraded   car ID :" + car + " category :" + category + " level :" + level);

    void Customize(string first, string second) => Send("Customize  :" + CurrentCar + " index :" + first + "diff :" + second);

    void ShowAds(ADSManager.ADType kind) => Send("Showed Ads  :" + kind);

    void WatchedAd(ADSManager.ADType kind) => Send("Watched Ads  :" + kind);

    void Story1StartAnimation() => Send("Story1StartAnimation  :1");

    void Story1FriendsUnlocked() => Send("Story1FriendsUnlocked  :1");

    void Story1DriveCar() => Send("Story1DriveCar  :1");

    void Story1PoliceOfficeExit() => Send("Story1PoliceOfficeExit  :1");

    void Story2Started() => Send("Story2Started  :1");

    void BaggTrigger(SceneObject bag) => Send("BaggTrigger  :1");

    void Story2SpawnCar(SceneObject car) => Send("Story2SpawnCar  :1");

    void Story2BankOfficeExit() => Send("Story2BankOfficeExit  : 1");

    void TutorialEvade() => Send("TutorialEvade  : 1");

    void OpenWorldAnalyticsStarted() => Send("OpenWorldAnalyticsStarted  : 1");

    void ShowedTutorial(int step) => Send("Vers3-Tutorial  : " + step);

    void TutorialRaceFinished(string race, string place) => Send("TutorialRacefinished raceVal  :" + race + " Place :" + place);
}
