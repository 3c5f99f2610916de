/*
 * Picks the mixer group that each kind of car sound plays through, and holds a volume for each.
 * The lower-case public fields are the car's own choices, and the capitalised properties read them
 * on every call, looking elsewhere while they are unset. Engine and exhaust fall back to the
 * current engine's audio, effects and chargers to the settings, and the transmission to its whine
 * clips before the settings. No result is cached here, so a changed field or fallback shows at the
 * next read.
 */
namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>Mixer groups and volumes of the car's sounds. A missing group falls back to that of the engine or the settings.</summary>
    public sealed class AudioMixersModule(Vehicle vehicle)
    {
        readonly Vehicle vehicle = vehicle;
        public AudioGroup? engine;
        public AudioGroup? exhaust;
        public AudioGroup? exhaustEffects;
        public AudioGroup? transmission;
        public AudioGroup? brakeEffects;
        public AudioGroup? chargersEffects;
        public AudioGroup? turbocharger;
        public AudioGroup? supercharger;
        /// <summary>
        /// This starting value and the volumes of 1 below are within the limits that the setters
        /// enforce.
        /// </summary>
        float interiorLowPassFreq = 5000f;
        float engineVolume = 1f;
        float exhaustVolume = 1f;
        float exhaustEffectsVolume = 1f;
        float transmissionVolume = 1f;
        float brakeEffectsVolume = 1f;
        float chargersEffectsVolume = 1f;
        float turbochargerVolume = 1f;
        float superchargerVolume = 1f;

        public bool IsValid => vehicle;

        /// <summary>
        /// With no group of its own and no engine, the car gets null here, so callers must handle a
        /// missing group.
        /// </summary>
        public AudioGroup? Engine => engine ? engine : vehicle.Engine?.Audio.mixerGroups.engine;
        public AudioGroup? Exhaust => exhaust ? exhaust : vehicle.Engine?.Audio.mixerGroups.exhaust;
        public AudioGroup? ExhaustEffects => exhaustEffects ? exhaustEffects : OfSettings?.exhaustEffects;
        public AudioGroup? BrakeEffects => brakeEffects ? brakeEffects : OfSettings?.brakeEffects;
        public AudioGroup? ChargersEffects => chargersEffects ? chargersEffects : OfSettings?.chargersEffects;
        public AudioGroup? Turbocharger => turbocharger ? turbocharger : OfSettings?.turbocharger;
        public AudioGroup? Supercharger => supercharger ? supercharger : OfSettings?.supercharger;

        public AudioGroup? Transmission
        {
            get
            {
                // The order is the car's own group, then the mixer of the chosen whine clips, then
                // the settings' transmission group. The error test comes before the lookup because
                // that reads the settings directly, not through OfSettings.
                if (transmission)
                    return transmission;
                if (ToolkitBehaviour.HasInternalErrors)
                    return null;
                // A negative index means that no whine group is chosen, and the lookup is skipped.
                var whine = vehicle.Transmission.ClipsGroupIndex is >= 0 and var index
                    ? ToolkitBehaviour.Settings.transmissionWhineGroups[index].mixer
                    : null;
                return whine ? whine : OfSettings?.transmission;
            }
        }

        /// <summary>
        /// Null while the toolkit has internal errors, which makes the fallbacks that use it null
        /// as well instead of touching the settings.
        /// </summary>
        static VehicleAudio.MixersGroup? OfSettings => ToolkitBehaviour.HasInternalErrors ? null : ToolkitBehaviour.Settings.audioMixers;

        /// <summary>Cutoff frequency, in Hz, of the low-pass filter heard inside the car.</summary>
        public float InteriorLowPassFreq
        {
            get => interiorLowPassFreq;
            // Out-of-range input is limited, not rejected: 30000 is stored as 22000.
            set => interiorLowPassFreq = Utility.Limit(value, 10f, 22000f);
        }

        public float EngineVolume
        {
            get => engineVolume;
            // Like the other volumes, kept within 0 to 1, so 1.4 is stored as 1.
            set => engineVolume = Utility.Clamp01(value);
        }
        public float ExhaustVolume
        {
            get => exhaustVolume;
            set => exhaustVolume = Utility.Clamp01(value);
        }
        public float ExhaustEffectsVolume
        {
            get => exhaustEffectsVolume;
            set => exhaustEffectsVolume = Utility.Clamp01(value);
        }
        public float TransmissionVolume
        {
            get => transmissionVolume;
            set => transmissionVolume = Utility.Clamp01(value);
        }
        public float BrakeEffectsVolume
        {
            get => brakeEffectsVolume;
            set => brakeEffectsVolume = Utility.Clamp01(value);
        }
        public float ChargersEffectsVolume
        {
            get => chargersEffectsVolume;
            set => chargersEffectsVolume = Utility.Clamp01(value);
        }
        public float TurbochargerVolume
        {
            get => turbochargerVolume;
            set => turbochargerVolume = Utility.Clamp01(value);
        }
        public float SuperchargerVolume
        {
            get => superchargerVolume;
            set => superchargerVolume = Utility.Clamp01(value);
        }
    }
}
