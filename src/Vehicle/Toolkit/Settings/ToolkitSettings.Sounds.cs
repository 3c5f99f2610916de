namespace Rigwork.Base;

public partial class ToolkitSettings
{
    public VehicleAudio.MixersGroup? audioMixers;
    public string audioFolderPath = "Audio";
    public string engineSFXFolderPath = Path.Combine("SFX", "Engines");

    /// <summary>Stands between the parts of an engine clip's name.</summary>
    public char engineSFXNameSplitter = '_';

    /// <summary>In each layer of an engine's sound.</summary>
    public int maxEngineSFXClips = 10;
    public float SFXVolume = 1f;

    public ImpactClips impactClips = new();
    public GearShiftingClips gearShiftingClips = new();
    public ExhaustBlowoutClips exhaustClips = new();
    public NOSClipsGroup NOSClips = new();
    public TransmissionWhineClipsGroup[] transmissionWhineGroups = [];
    public AudioClip? reversingClip,
        windClip,
        brakeClip,
        indicatorClip,
        tireExplosionClip;

    /// <summary>Where the engines' clips lie among the assets.</summary>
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
        public LevelledClipsGroup cars = new(),
            walls = new();

        /// <summary>All wheels come down at once.</summary>
        public AudioClip[] landings = [];
    }

    /// <summary>By strength of the impact.</summary>
    public sealed class LevelledClipsGroup : ClipsGroup
    {
        public AudioClip[] low = [],
            medium = [],
            high = [];
    }

    public sealed class GearShiftingClips : ClipsGroup
    {
        public AudioClip[] up = [],
            down = [];
    }

    public sealed class ExhaustsBlowoutClipsGroup : ClipsGroup
    {
        public AudioClip[] gurgle = [],
            pop = [];
    }

    public sealed class NOSClipsGroup : ClipsGroup
    {
        public AudioClip[] starting = [],
            active = [];
    }

    public sealed class ExhaustBlowoutClips
    {
        public ExhaustsBlowoutClipsGroup americanMuscle = new(),
            eliteCars = new(),
            f1Cars = new(),
            roadCars = new(),
            superCars = new(),
            roadHeavyTrucks = new(),
            sportHeavyTrucks = new();

        /// <summary>None for an electric car, which has no exhaust.</summary>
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

        /// <summary>Hz.</summary>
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

        /// <summary>km/h at which the clip was recorded.</summary>
        public float Speed
        {
            get => speed;
            set => speed = Utility.AtLeast(value, 1f);
        }
    }
}
