namespace Rigwork.Core;

public partial class Vehicle
{
    public partial class SFXSheet
    {
        VehicleAudioSource? turbochargerIdle;
        VehicleAudioSource? turbochargerActive;
        VehicleAudioSource? superchargerIdle;
        VehicleAudioSource? superchargerActive;
        public VehicleAudioSource? turbochargerGearBlowout;
        public VehicleAudioSource? turbochargerFuelBlowout;
        public VehicleAudioSource? turbochargerRevBlowout;
        public VehicleAudioSource? superchargerGearBlowout;
        public VehicleAudioSource? superchargerFuelBlowout;
        public VehicleAudioSource? superchargerRevBlowout;

        float TurbochargerVolume => Volume * vehicle.AudioMixers.TurbochargerVolume;
        float SuperchargerVolume => Volume * vehicle.AudioMixers.SuperchargerVolume;

        public void TurbochargerGearBlowout() => PlayOnce(turbochargerGearBlowout, TurbochargerVolume);

        public void TurbochargerRevBlowout() => PlayOnce(turbochargerRevBlowout, TurbochargerVolume);

        public void TurbochargerFuelBlowout() => PlayOnce(turbochargerFuelBlowout, TurbochargerVolume * vehicle.stats.engineBoost);

        public void SuperchargerGearBlowout() => PlayOnce(superchargerGearBlowout, SuperchargerVolume);

        public void SuperchargerRevBlowout() => PlayOnce(superchargerRevBlowout, SuperchargerVolume);

        public void SuperchargerFuelBlowout() => PlayOnce(superchargerFuelBlowout, SuperchargerVolume * vehicle.stats.engineBoost);

        void BuildChargers()
        {
            if (vehicle.IsElectric)
                return;
            if (vehicle.Turbocharger is { } turbo)
                Build(
                    "Turbocharger",
                    turbo.Audio,
                    vehicle.AudioMixers.Turbocharger,
                    out turbochargerGearBlowout,
                    out turbochargerFuelBlowout,
                    out turbochargerRevBlowout,
                    out turbochargerIdle,
                    out turbochargerActive
                );
            if (vehicle.Supercharger is { } supercharger)
                Build(
                    "Supercharger",
                    supercharger.Audio,
                    vehicle.AudioMixers.Supercharger,
                    out superchargerGearBlowout,
                    out superchargerFuelBlowout,
                    out superchargerRevBlowout,
                    out superchargerIdle,
                    out superchargerActive
                );

            void Build(
                string name,
                in VehicleCharger.AudioModule clips,
                AudioGroup? mixer,
                out VehicleAudioSource? gear,
                out VehicleAudioSource? fuel,
                out VehicleAudioSource? rev,
                out VehicleAudioSource? idle,
                out VehicleAudioSource? active
            )
            {
                gear = NewSource(name + "GearBlowout", engineCenter, 1f, 5f, clips.gearBlowoutClip, false, mixer);
                fuel = NewSource(name + "FuelBlowout", engineCenter, 1f, 5f, clips.fuelBlowoutClip, false, mixer);
                rev = NewSource(name + "RevBlowout", engineCenter, 1f, 5f, clips.revBlowoutClip, false, mixer);
                // The two loops reach farther than the other sounds, because they must be audible from the chase camera.
                idle = NewSource(name + "IdleSFX", engineCenter, 1f, 6f, clips.idleClip, true, vehicle.AudioMixers.ChargersEffects);
                active = NewSource(name + "ActiveSFX", engineCenter, 1f, 6f, clips.activeClip, true, vehicle.AudioMixers.ChargersEffects);
            }
        }

        /// <summary>0 at idle, 1 at the redline.</summary>
        float Revs => Utility.InverseLerp(vehicle.engineAccess.minimumRPM, vehicle.engineAccess.redlineRPM, vehicle.stats.engineRPM);

        float ChargersVolume =>
            Utility.Clamp01(vehicle.stats.engineRPM / vehicle.engineAccess.minimumRPM) * Volume * vehicle.AudioMixers.ChargersEffectsVolume;

        void UpdateTurbocharger()
        {
            if (vehicle.turbocharger is not { } turbo || vehicle.IsElectric)
                return;
            ref var stats = ref vehicle.stats;
            var spin = Utility.InverseLerp(turbo.inertiaRPM, vehicle.engineAccess.redlineRPM, stats.engineRPM);
            Whistle(turbochargerIdle, stats.engineBoost * ChargersVolume, Revs + 1f);
            Whistle(turbochargerActive, spin * ChargersVolume, Revs + 1f + stats.engineBoost);
            if (!vehicle.inputs.FuelPedalWasReleased)
                return;
            if (stats.isRevLimited)
            {
                TurbochargerRevBlowout();
                if (vehicle.supercharger is null)
                    stats.isRevLimited = false;
            }
            else if (stats.engineBoost >= 0.5f)
                TurbochargerFuelBlowout();
        }

        void UpdateSupercharger()
        {
            if (vehicle.supercharger is null || vehicle.IsElectric)
                return;
            ref var stats = ref vehicle.stats;
            Whistle(superchargerIdle, stats.engineBoost * ChargersVolume, Revs + 1f);
            Whistle(superchargerActive, (Revs + stats.engineBoost) * ChargersVolume, Revs + 1f);
            if (!vehicle.inputs.FuelPedalWasReleased)
                return;
            if (stats.isRevLimited)
            {
                SuperchargerRevBlowout();
                stats.isRevLimited = false;
            }
            else if (stats.engineBoost >= 0.5f)
                SuperchargerFuelBlowout();
        }

        static void Whistle(VehicleAudioSource? loop, float volume, float pitch)
        {
            if (!loop)
                return;
            loop.StartIfSilent();
            loop.source!.Volume = volume;
            loop.source.Pitch = pitch;
        }
    }
}
