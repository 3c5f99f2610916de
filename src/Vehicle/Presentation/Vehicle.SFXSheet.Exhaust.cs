namespace Rigwork.Core;

public partial class Vehicle
{
    public partial class SFXSheet
    {
        ExhaustsBlowoutSourcesGroup? exhaustBlowoutSources;
        GearShiftingSources? gearShiftingSources;
        NOSSourcesGroup? NOSSources;

        /// <summary>The nitrous loop in use.</summary>
        VehicleAudioSource? NOS;

        sealed record ExhaustsBlowoutSourcesGroup(VehicleAudioSource?[]? Gurgle, VehicleAudioSource?[]? Pop, float Volume);

        sealed record GearShiftingSources(VehicleAudioSource?[]? Up, VehicleAudioSource?[]? Down, float Volume);

        sealed record NOSSourcesGroup(VehicleAudioSource?[]? Starting, VehicleAudioSource?[]? Active, float Volume);

        void BuildExhaustAndGears()
        {
            var mixers = vehicle.AudioMixers;
            if (ToolkitSettings.ExhaustBlowoutClips.GetGroup(vehicle) is { } blowouts)
                exhaustBlowoutSources = new(
                    NewSources(blowouts.gurgle, "ExhaustGurgleSFX", exhaustsCenter, 5f, 20f, mixers.ExhaustEffects),
                    NewSources(blowouts.pop, "ExhaustPopSFX", exhaustsCenter, 5f, 20f, mixers.ExhaustEffects),
                    blowouts.Volume
                );
            // Gear changes can only be heard close to the car. The listener of the player's own car is always that close.
            var gears = Settings.gearShiftingClips;
            gearShiftingSources = new(
                NewSources(gears.up, "GearShiftUpSFX", GearPosition, 1f, 5f, mixers.Transmission),
                NewSources(gears.down, "GearShiftDownSFX", GearPosition, 1f, 5f, mixers.Transmission),
                gears.Volume
            );
            var nitrous = Settings.NOSClips;
            NOSSources = new(
                NewSources(nitrous.starting, "NOSStartingSFX", exhaustsCenter, 2f, 5f, Settings.audioMixers?.NOS),
                NewSources(nitrous.active, "NOSActiveSFX", exhaustsCenter, 2f, 5f, Settings.audioMixers?.NOS, loops: true),
                nitrous.Volume
            );
        }

        VehicleAudioSource?[]? NewSources(
            AudioClip[] clips,
            string name,
            Vector3 position,
            float minDistance,
            float maxDistance,
            AudioGroup? mixer,
            bool loops = false
        ) => VehicleAudio.NewAudioSources(clips, vehicle, position, name, minDistance, maxDistance, 0f, loops, false, true, 0f, mixer);

        public void EngineStart()
        {
            if (HasInternalErrors || vehicle.IsElectric || vehicle.Engine is not { } engine)
                return;
            PlayOnce(engineStartingSource, Volume * vehicle.AudioMixers.EngineVolume * engine.Audio.lowRPMVolume);
        }

        public VehicleAudioSource? GearboxShiftUp() => Shift(gearShiftingSources?.Up);

        public VehicleAudioSource? GearboxShiftDown() => Shift(gearShiftingSources?.Down);

        VehicleAudioSource? Shift(VehicleAudioSource?[]? sources) =>
            HasInternalErrors || sources is null || vehicle.Transmission.gearboxType != TransmissionModule.GearboxType.Manual
                ? null
                : PlayAny(sources, Volume * vehicle.AudioMixers.TransmissionVolume * gearShiftingSources!.Volume);

        public VehicleAudioSource? ExhaustGurgle() => BlowOut(exhaustBlowoutSources?.Gurgle);

        public VehicleAudioSource? ExhaustPop() =>
            vehicle.engineAccess.fuelType == VehicleEngine.EngineFuelType.Diesel ? null : BlowOut(exhaustBlowoutSources?.Pop);

        VehicleAudioSource? BlowOut(VehicleAudioSource?[]? sources) =>
            sources is null ? null : PlayAny(sources, Volume * vehicle.AudioMixers.ExhaustEffectsVolume * exhaustBlowoutSources!.Volume);

        /// <summary>Sometimes lets fuel pop or gurgle in the exhaust when the driver lifts off.</summary>
        void UpdateExhaust()
        {
            ref readonly var stats = ref vehicle.stats;
            if (!stats.isEngineRunning || vehicle.IsElectric || !vehicle.inputs.FuelPedalWasReleased)
                return;
            var behaviour = vehicle.Behaviour;
            if (Game.Random.NextSingle() >= behaviour.ExhaustFlameEmissionProbability || !behaviour.useExhaustEffects)
                return;

            var strong = float.IsNaN(behaviour.PeakTorqueRPM)
                ? behaviour.PeakPowerRPM
                : MathF.Min(behaviour.PeakPowerRPM, behaviour.PeakTorqueRPM);
            if (stats.engineRPM >= strong)
            {
                if (ExhaustPop())
                    vehicle.vfx?.ShootExhaustFlames();
            }
            else if (stats.engineRPM >= (2f * vehicle.engineAccess.minimumRPM + strong) / 3f)
                ExhaustGurgle();
        }

        bool CanUseNOS => !vehicle.IsElectric && Settings.useNOS && vehicle.Behaviour.useNOS;

        public VehicleAudioSource? NOSStart() =>
            CanUseNOS && NOSSources is { } sources ? PlayAny(sources.Starting, Volume * sources.Volume) : null;

        void UpdateNOS()
        {
            if (NOSSources is not { Active: { Length: > 0 } active } || !CanUseNOS)
                return;
            if (!vehicle.stats.isNOSActive || !vehicle.isNOSReady)
            {
                if (NOS)
                    NOS.StopIfPlaying();
                NOS = null;
            }
            else if (!NOS)
                NOS = active[Game.Random.Next(active.Length)];
            else
            {
                NOS.source!.Volume = Volume * NOSSources.Volume;
                NOS.StartIfSilent();
            }
        }
    }
}
