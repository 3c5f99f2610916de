namespace Rigwork.Base;

public partial class ToolkitSettings
{
    public VehicleAudio.MixersGroup? audioMixers;
    public string audioFolderPath = "Audio";
    public string engineSFXFolderPath = Path.Combine("SFX", "Engines");

    /// <summary>Separates the parts of an engine clip's name.</summary>
    public char engineSFXNameSplitter = '_';

    /// <summary>Maximum number of clips for each layer of an engine's sound.</summary>
    public int maxEngineSFXClips = 10;

    public float SFXVolume = 1f;

    public ImpactClips impactClips = new();
    public GearShiftingClips gearShiftingClips = new();
    public ExhaustBlowoutClips exhaustClips = new();
    public NOSClipsGroup NOSClips = new();
    public TransmissionWhineClipsGroup[] transmissionWhineGroups = [];
    public AudioClip? reversingClip;
    public AudioClip? windClip;
    public AudioClip? brakeClip;
    public AudioClip? indicatorClip;
    public AudioClip? tireExplosionClip;

    /// <summary>Folder of the engines' clips among the assets.</summary>
    public string EngineSFXFolderPath =>
        Path.Combine(audioFolderPath, engineSFXFolderPath).Replace(Path.AltDirectorySeparatorChar, Path.DirectorySeparatorChar);

    public abstract class ClipsGroup
    {
        float volume = 1f;
        public float Volume
        {
            get => volume;
            set => volume = Utility.Clamp01(value);
        }
    }

    public sealed class ImpactClips
    {
        public LevelledClipsGroup cars = new();
        public LevelledClipsGroup walls = new();

        /// <summary>Played when the car lands after all of its wheels were in the air.</summary>
        public AudioClip[] landings = [];
    }

    /// <summary>Clips by the strength of the impact.</summary>
    public sealed class LevelledClipsGroup : ClipsGroup
    {
        public AudioClip[] low = [];
        public AudioClip[] medium = [];
        public AudioClip[] high = [];
    }

    public sealed class GearShiftingClips : ClipsGroup
    {
        public AudioClip[] up = [];
        public AudioClip[] down = [];
    }

    public sealed class ExhaustsBlowoutClipsGroup : ClipsGroup
    {
        public AudioClip[] gurgle = [];
        public AudioClip[] pop = [];
    }

    public sealed class NOSClipsGroup : ClipsGroup
    {
        public AudioClip[] starting = [];
        public AudioClip[] active = [];
    }

    public sealed class ExhaustBlowoutClips
    {
        public ExhaustsBlowoutClipsGroup americanMuscle = new();
        public ExhaustsBlowoutClipsGroup eliteCars = new();
        public ExhaustsBlowoutClipsGroup f1Cars = new();
        public ExhaustsBlowoutClipsGroup roadCars = new();
        public ExhaustsBlowoutClipsGroup superCars = new();
        public ExhaustsBlowoutClipsGroup roadHeavyTrucks = new();
        public ExhaustsBlowoutClipsGroup sportHeavyTrucks = new();

        /// <summary>Returns null for an electric vehicle, which has no exhaust.</summary>
        public static ExhaustsBlowoutClipsGroup? GetGroup(Vehicle vehicle)
        {
            var clips = Settings.exhaustClips;
            return vehicle.Behaviour switch
            {
                { vehicleType: Vehicle.VehicleType.HeavyTruck } truck => truck.heavyTruckClass switch
                {
                    Vehicle.HeavyTruckClass.Road => clips.roadHeavyTrucks,
                    Vehicle.HeavyTruckClass.Sport => clips.sportHeavyTrucks,
                    _ => null,
                },
                { vehicleType: Vehicle.VehicleType.Car } car => car.carClass switch
                {
                    Vehicle.CarClass.AmericanMuscle => clips.americanMuscle,
                    Vehicle.CarClass.Elite => clips.eliteCars,
                    Vehicle.CarClass.F1 => clips.f1Cars,
                    Vehicle.CarClass.Road => clips.roadCars,
                    Vehicle.CarClass.Super => clips.superCars,
                    _ => null,
                },
                _ => null,
            };
        }
    }

    public sealed class TransmissionWhineClipsGroup(string name = "") : ClipsGroup
    {
        public string name = name;
        public TransmissionWhineClip[] clips = [];
        public AudioGroup? mixer;
        float decelerationLowPassFrequency = 22000f;
        float clutchVolume = 0.5f;

        /// <summary>In Hz.</summary>
        public float DecelerationLowPassFrequency
        {
            get => decelerationLowPassFrequency;
            set => decelerationLowPassFrequency = Utility.Limit(value, 10f, 22000f);
        }

        public float ClutchVolume
        {
            get => clutchVolume;
            set => clutchVolume = Utility.Clamp01(value);
        }
    }

    public sealed class TransmissionWhineClip
    {
        public AudioClip? clip;
        float speed = 1f;

        /// <summary>Speed at which the clip was recorded, in km/h.</summary>
        public float Speed
        {
            get => speed;
            set => speed = Utility.AtLeast(value, 1f);
        }
    }
}
