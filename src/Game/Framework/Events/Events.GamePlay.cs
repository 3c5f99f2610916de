namespace ZarnStudios;

public static partial class Events
{
    /// <summary>Events of the world, missions and vehicles.</summary>
    public static class GamePlay
    {
        /// <summary>The player entered the police office (story 1): switch lightmaps, cameras, visible objects and story steps.</summary>
        public static Event PoliceOfficeEntered = new(nameof(PoliceOfficeEntered));

        /// <summary>Tutorial only: the camera shots after entering the police office are over.</summary>
        public static Event PoliceOfficeCameraCompleted = new(nameof(PoliceOfficeCameraCompleted));

        /// <summary>The police office's mission is starting, or the player is coming near: load the rooms.</summary>
        public static Event PoliceOfficeInsideSpawn = new(nameof(PoliceOfficeInsideSpawn));

        /// <summary>The player left the police office.</summary>
        public static Event PoliceOfficeExit = new(nameof(PoliceOfficeExit));

        /// <summary>The player fired a gun other than the rifle: trigger a haptic pulse.</summary>
        public static Event ShootShake = new(nameof(ShootShake));

        /// <summary>Engine speed of the player's car, in revolutions per minute. Raised every frame while the engine is running.</summary>
        public static Event<int> CurrentRpm = new(nameof(CurrentRpm));

        /// <summary>The player entered the bank (story 2).</summary>
        public static Event BankOfficeEntered = new(nameof(BankOfficeEntered));

        /// <summary>The bank's mission is starting, or the player is coming near: load the rooms.</summary>
        public static Event BankOfficeInsideSpawn = new(nameof(BankOfficeInsideSpawn));

        /// <summary>The player left the bank.</summary>
        public static Event BankOfficeExit = new(nameof(BankOfficeExit));

        /// <summary>The player picked up the money bag in the bank (the bag).</summary>
        public static Event<SceneObject> BaggTrigger = new(nameof(BaggTrigger));

        /// <summary>The player's car is approaching the truck: open it.</summary>
        public static Event TruckOpenedTrigger = new(nameof(TruckOpenedTrigger));

        /// <summary>The player's car is completely inside the truck: stop the car and close the door.</summary>
        public static Event TruckAnimationTrigger = new(nameof(TruckAnimationTrigger));

        /// <summary>The truck's door has closed behind the player: end the mission.</summary>
        public static Event TruckAnimationCompleted = new(nameof(TruckAnimationCompleted));

        /// <summary>The truck mission was won.</summary>
        public static Event TruckMissionCompleted = new(nameof(TruckMissionCompleted));

        /// <summary>The player's car hit something in a parking stage.</summary>
        public static Event CrashPark = new(nameof(CrashPark));

        /// <summary>The cars of a race or a parking stage are in place: show their arrows on the map.</summary>
        public static Event RacingColliderEnabled = new(nameof(RacingColliderEnabled));

        /// <summary>
        /// The player missed a checkpoint or drives the wrong way: show a message, then put the car back. The argument is the checkpoint to
        /// return to, or the car itself if it's turned around where it is.
        /// </summary>
        public static Event<Transform> ResetToCheckPoint = new(nameof(ResetToCheckPoint));

        /// <summary>An open-world reward board was smashed (board text, reward kind, reward amount).</summary>
        public static Event<string, string, int> CrashedBoard = new(nameof(CrashedBoard));

        /// <summary>A race checkpoint was passed: play its effect.</summary>
        public static Event EffectCheckPoint = new(nameof(EffectCheckPoint));

        // Nothing in the game listens to the following events.

        /// <summary>The police office's mission was set up.</summary>
        public static Event PoliceOfficeFriendSpawn = new(nameof(PoliceOfficeFriendSpawn));

        public static Event Bombed = new(nameof(Bombed));
        public static Event RedLine = new(nameof(RedLine));
    }
}
