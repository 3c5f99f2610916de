using static Rigwork.Base.VehicleEngine.AudioModule;

namespace Rigwork.Core;

public partial class Vehicle
{
    public partial class SFXSheet
    {
        /// <summary>Speed, in km/h, at which the wind is loudest.</summary>
        const float FullWind = 100f;

        ToolkitSettings.TransmissionWhineClipsGroup? transmissionWhineClips;
        CelerationSource[] transmissionWhiningSources = [];
        VehicleAudioSource? reversing;
        VehicleAudioSource? indicator;
        VehicleAudioSource? wind;

        void BuildTransmission()
        {
            var mixer = vehicle.AudioMixers.Transmission;
            reversing = NewSource("ReverseSFX", GearPosition, 1f, 10f, Settings.reversingClip, true, mixer);
            if (vehicle.Transmission.ClipsGroupIndex is not (>= 0 and var index))
                return;
            transmissionWhineClips = Settings.transmissionWhineGroups[index];
            var holder = VehicleAudio.ChildOf(soundParent!, "TransmissionSFX");
            transmissionWhiningSources = Array.ConvertAll(transmissionWhineClips.clips, clip =>
            {
                var wrapper = NewSource($"TransmissionWhine{clip.Speed}SFX", GearPosition, 5f, 100f, clip.clip, true, mixer)!;
                wrapper.Transform.SetParent(holder, keepWorldPose: false);
                return new CelerationSource
                {
                    instance = wrapper,
                    lowPassFilter = wrapper.SceneObject.AddComponent<LowPassFilter>(),
                    rpm = clip.Speed,
                };
            });
        }

        void BuildSurroundings()
        {
            var (mixer, middle) = (Settings.audioMixers?.environmentalEffects, vehicle.ChassisBounds.Center);
            indicator = NewSource("IndicatorSFX", middle, 1f, 3f, Settings.indicatorClip, false, mixer);
            wind = NewSource("WindSFX", middle, 1f, 10f, Settings.windClip, true, mixer);
        }

        public void IndicatorChange() => PlayOnce(indicator, Volume);

        void UpdateTransmission()
        {
            ref readonly var stats = ref vehicle.stats;
            var speed = stats.averageMotorWheelsSpeed;
            var highest = stats.targetSpeed * vehicle.engineAccess.maximumRPM / vehicle.engineAccess.overRevRPM;
            var volume = Volume * vehicle.AudioMixers.TransmissionVolume;
            if (stats.isReversing)
            {
                if (reversing)
                {
                    reversing.source!.Volume = Utility.Clamp01(speed * vehicle.inputs.Direction) * volume;
                    reversing.source.Pitch = MathF.Max(0f, MathF.Min(-speed, highest)) / MathF.Max(stats.targetSpeed, 1f);
                    reversing.StartIfSilent();
                }
                StopWhine();
                return;
            }
            if (reversing)
                reversing.StopIfPlaying();
            if (transmissionWhineClips is null)
                return;
            var firstGear = vehicle.Transmission.PlayClipsStartingFromGear - 1;
            if (stats.currentGear < firstGear)
                StopWhine();
            else
                Whine(
                    speed,
                    highest,
                    volume * (stats.currentGear > firstGear ? 1f : Utility.InverseLerp(stats.minTargetSpeed, stats.targetSpeed, speed))
                );
        }

        void Whine(float speed, float highest, float volume)
        {
            var sources = transmissionWhiningSources;
            var group = transmissionWhineClips!;
            volume *= Utility.Lerp(1f, group.ClutchVolume, vehicle.inputs.Clutch);
            for (var i = 0; i < sources.Length; i++)
            {
                var (own, lower) = (sources[i].rpm, i == 0 ? vehicle.stats.minTargetSpeed : sources[i - 1].rpm);
                // In a high gear, the gear's minimum speed may be above the speed of the first clip. That clip then plays without fading
                // in.
                var share =
                    (lower < own ? Utility.InverseLerp(lower, own, speed) : 1f)
                    - (i + 1 < sources.Length ? Utility.InverseLerp(own, sources[i + 1].rpm, speed) : 0f);
                sources[i].instance!.StartIfSilent();
                sources[i].lowPassFilter!.Cutoff = Utility.Lerp(group.DecelerationLowPassFrequency, 22000f, vehicle.inputs.Fuel);
                sources[i].instance!.source!.Pitch = MathF.Max(0f, MathF.Min(speed, highest)) / own;
                sources[i].instance!.source!.Volume = share * volume * group.Volume;
            }
        }

        void StopWhine()
        {
            foreach (var source in transmissionWhiningSources)
                source.instance!.StopIfPlaying();
        }

        void UpdateWind()
        {
            if (!wind)
                return;
            var speed = vehicle.stats.currentSpeed;
            if (Utility.Approximately(speed, 0f))
            {
                wind.StopIfPlaying();
                return;
            }
            wind.StartIfSilent();
            wind.source!.Volume = speed / FullWind * Volume;
        }
    }
}
