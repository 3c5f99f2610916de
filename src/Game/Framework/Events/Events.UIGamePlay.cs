namespace ZarnStudios;

public static partial class Events
{
    /// <summary>In-game interface, spawning, cameras and mission steps.</summary>
    public static class UIGamePlay
    {
        /// <summary>The player's car is being reset: end the slow motion that precedes the finish line.</summary>
        public static Event ResetCar = new(nameof(ResetCar));

        /// <summary>The player on foot came near their own car or left it (whether near, the car): show or hide the drive button.</summary>
        public static Event<bool, SceneObject> OnTriggerPlayerCar = new(nameof(OnTriggerPlayerCar));

        /// <summary>The player gets into a car (the car, the character).</summary>
        public static Event<SceneObject, SceneObject> DriveCarButtonClicked = new(nameof(DriveCarButtonClicked));

        /// <summary>The player gets out of the car (the car).</summary>
        public static Event<SceneObject> GetOutCarButtonClicked = new(nameof(GetOutCarButtonClicked));

        /// <summary>Spawn the player's gameplay car over the network (car item ID).</summary>
        public static Event<string> SpawnGPCar = new(nameof(SpawnGPCar));

        /// <summary>The player's gameplay car was spawned (car item ID).</summary>
        public static Event<string> SpawnedGPCar = new(nameof(SpawnedGPCar));

        /// <summary>The player's on-foot character was spawned (the character).</summary>
        public static Event<SceneObject> SpawnedGPCharacter = new(nameof(SpawnedGPCharacter));

        /// <summary>The in-game phone button was pressed.</summary>
        public static Event PhoneButtonClicked = new(nameof(PhoneButtonClicked));

        /// <summary>The full-screen map was opened.</summary>
        public static Event GameMapButtonClicked = new(nameof(GameMapButtonClicked));

        /// <summary>The full-screen map was closed.</summary>
        public static Event GameMapBackButtonClicked = new(nameof(GameMapBackButtonClicked));

        /// <summary>Close the in-game phone.</summary>
        public static Event PhoneBackButtonClicked = new(nameof(PhoneBackButtonClicked));

        /// <summary>Story 1 started.</summary>
        public static Event Story1Started = new(nameof(Story1Started));

        /// <summary>Story 2 started.</summary>
        public static Event Story2Started = new(nameof(Story2Started));

        /// <summary>Story 3 started.</summary>
        public static Event Story3Started = new(nameof(Story3Started));

        /// <summary>The tutorial's evade step was passed.</summary>
        public static Event TutorialEvade = new(nameof(TutorialEvade));

        /// <summary>A mission's opening shots are over, in any story: switch to the player's own camera.</summary>
        public static Event Story1ChangeCamera = new(nameof(Story1ChangeCamera));

        /// <summary>The player gets control in the bank's mission: switch to the player's own camera.</summary>
        public static Event Story2ChangeCamera = new(nameof(Story2ChangeCamera));

        /// <summary>
        /// A mission that starts at the wheel is being set up: request the player's car, and switch to the player's own camera.
        /// </summary>
        public static Event Story3ChangeCamera = new(nameof(Story3ChangeCamera));

        /// <summary>A race starts: prepare its camera.</summary>
        public static Event RaceCameraInitialize = new(nameof(RaceCameraInitialize));

        /// <summary>The race countdown started.</summary>
        public static Event RaceCountDownStarted = new(nameof(RaceCountDownStarted));

        /// <summary>The race countdown finished: the race runs.</summary>
        public static Event RaceCountDownCompleted = new(nameof(RaceCountDownCompleted));

        /// <summary>The player's race ended (finishing position and time, both as text).</summary>
        public static Event<string, string> RaceFinished = new(nameof(RaceFinished));

        /// <summary>The results of an online race have changed: refresh the results pages.</summary>
        public static Event ShowFinishedScore = new(nameof(ShowFinishedScore));

        /// <summary>Show the reward screen after a race.</summary>
        public static Event ShowGenericReward = new(nameof(ShowGenericReward));

        /// <summary>Fill the reward screen with the rewards of the race.</summary>
        public static Event ShowGenericRewardInitRace = new(nameof(ShowGenericRewardInitRace));

        /// <summary>Show the first page of the race leaderboard: the rivals.</summary>
        public static Event ShowRaceLB1 = new(nameof(ShowRaceLB1));

        /// <summary>Show the second page of the race leaderboard: the full results.</summary>
        public static Event ShowRaceLB2 = new(nameof(ShowRaceLB2));

        /// <summary>A story mission or parking stage ended (whether it was won).</summary>
        public static Event<bool> StoryMissionCompleted = new(nameof(StoryMissionCompleted));

        /// <summary>Prepare the parking camera.</summary>
        public static Event ParkCameraInitialize = new(nameof(ParkCameraInitialize));

        /// <summary>The parking camera is ready (its target).</summary>
        public static Event<Transform> ParkCameraInitialized = new(nameof(ParkCameraInitialized));

        /// <summary>The player entered the police office for the first time in its mission: report it to analytics.</summary>
        public static Event Story1StartAnimation = new(nameof(Story1StartAnimation));

        /// <summary>The friends in the police office were freed.</summary>
        public static Event Story1FriendsUnlocked = new(nameof(Story1FriendsUnlocked));

        /// <summary>The player gets into a car, or is put into one for a career race.</summary>
        public static Event Story1DriveCar = new(nameof(Story1DriveCar));

        /// <summary>Story 1: the escape car was spawned (the car).</summary>
        public static Event<SceneObject> Story1SpawnCar = new(nameof(Story1SpawnCar));

        /// <summary>The player has left the police office after freeing the friends, and the escape car has arrived.</summary>
        public static Event Story1PoliceOfficeExit = new(nameof(Story1PoliceOfficeExit));

        /// <summary>Story 2: the getaway car was spawned (the car).</summary>
        public static Event<SceneObject> Story2SpawnCar = new(nameof(Story2SpawnCar));

        /// <summary>The player has left the bank with the money, and the getaway car has arrived.</summary>
        public static Event Story2BankOfficeExit = new(nameof(Story2BankOfficeExit));

        /// <summary>The game switched from the garage to the world, in any mode: set up the camera.</summary>
        public static Event OpenWorldStarted = new(nameof(OpenWorldStarted));

        /// <summary>The player enters the open city: report it to analytics.</summary>
        public static Event OpenWorldAnalyticsStarted = new(nameof(OpenWorldAnalyticsStarted));

        /// <summary>The opening shot of the open city is over.</summary>
        public static Event OpenWorldStartedAfterChangeCamera = new(nameof(OpenWorldStartedAfterChangeCamera));

        /// <summary>Show the top banner of the given kind with a text.</summary>
        public static Event<TopPopupPanel.TopPopupEnum, string> ShowTopPopupPanel = new(nameof(ShowTopPopupPanel));

        /// <summary>The player fired for the first time in a mission: sound the alarm, and let bystanders flee.</summary>
        public static Event FirstShootGun = new(nameof(FirstShootGun));

        /// <summary>Nitro was switched on.</summary>
        public static Event NosStarted = new(nameof(NosStarted));

        /// <summary>Nitro is almost used up, or has ended early: stop its sound.</summary>
        public static Event NosStopped = new(nameof(NosStopped));

        // Only scripts raise the following events.

        public static Event PauseHomeButtonClicked = new(nameof(PauseHomeButtonClicked));

        // Nothing in the game listens to the following events.

        /// <summary>Spawn the clothes of the player with the given network ID.</summary>
        public static Event<uint> SpawnClothes = new(nameof(SpawnClothes));

        /// <summary>The get-in-car animation started.</summary>
        public static Event DriveCarAnimationStarted = new(nameof(DriveCarAnimationStarted));

        /// <summary>The phone's customize button was pressed.</summary>
        public static Event GPCustomizeButtonClicked = new(nameof(GPCustomizeButtonClicked));

        /// <summary>The race camera is ready (its target).</summary>
        public static Event<Transform> RaceCameraInitialized = new(nameof(RaceCameraInitialized));

        /// <summary>The camera sweep that precedes a race has started.</summary>
        public static Event RaceCameraStarted = new(nameof(RaceCameraStarted));

        /// <summary>The parking camera started.</summary>
        public static Event ParkCameraStarted = new(nameof(ParkCameraStarted));

        /// <summary>Story 1's opening animation finished.</summary>
        public static Event Story1FinishedAnimation = new(nameof(Story1FinishedAnimation));

        /// <summary>The open-world match is starting.</summary>
        public static Event OpenWorldStart = new(nameof(OpenWorldStart));

        public static Event ShowGPPanel = new(nameof(ShowGPPanel));
        public static Event ShowCrashedPanel = new(nameof(ShowCrashedPanel));
        public static Event ShowFinishPanel = new(nameof(ShowFinishPanel));
        public static Event GoCarFinish = new(nameof(GoCarFinish));
        public static Event ShowPausePanel = new(nameof(ShowPausePanel));
        public static Event ContinueAdsButtonClicked = new(nameof(ContinueAdsButtonClicked));
        public static Event CrashedButtonClicked = new(nameof(CrashedButtonClicked));
        public static Event RestartButtonClicked = new(nameof(RestartButtonClicked));
        public static Event X2RewardButtonClicked = new(nameof(X2RewardButtonClicked));
        public static Event FinishHomeButtonClicked = new(nameof(FinishHomeButtonClicked));
        public static Event PauseRestartButtonClicked = new(nameof(PauseRestartButtonClicked));
        public static Event ResumeButtonClicked = new(nameof(ResumeButtonClicked));

        /// <summary>The comic page before a mission has been read or skipped.</summary>
        public static Event StorySkipButtonClicked = new(nameof(StorySkipButtonClicked));
    }
}
