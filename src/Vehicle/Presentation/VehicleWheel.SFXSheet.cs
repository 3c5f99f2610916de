using GroundModule = Rigwork.Core.VehicleGroundMapper.GroundModule;

namespace Rigwork.Core;

public partial class VehicleWheel
{
    /// <summary>The sounds of one wheel. Those of each kind of ground are created when the wheel first touches it.</summary>
    public sealed partial class SFXSheet
    {
        readonly VehicleWheel wheel;
        readonly GroundSources?[] grounds = [];
        readonly VehicleAudioSource? brakeSource;
        readonly VehicleAudioSource? tireExplosionSource;
        GroundSources? current;
        int currentGround = -1;
        float forwardSlip;
        float brakeSlip;
        float sidewaysSlip;

        public SFXSheet(VehicleWheel wheel)
        {
            this.wheel = wheel;
            if (HasInternalErrors || !wheel || !wheel.VehicleInstance)
                return;
            grounds = new GroundSources?[Settings.Grounds.Length];
            brakeSource = VehicleAudio.NewAudioSource(
                wheel,
                "BrakeSFX",
                4f,
                10f,
                0f,
                Settings.brakeClip,
                true,
                false,
                true,
                0f,
                Settings.audioMixers?.brakeEffects
            );
            tireExplosionSource = VehicleAudio.NewAudioSource(
                wheel,
                "TireExplosionSFX",
                5f,
                50f,
                Settings.SFXVolume,
                Settings.tireExplosionClip,
                false,
                false,
                true,
                0f,
                Settings.audioMixers?.wheelEffects
            );
            wheel.SFXParent = VehicleAudio.FolderOf(wheel);
        }

        public void ExplodeTire()
        {
            if (!tireExplosionSource || !Settings.useDamage || !Settings.useWheelHealth)
                return;
            tireExplosionSource.source!.Volume = Settings.SFXVolume;
            tireExplosionSource.PlayOnceAndDisable();
        }

        public void Update()
        {
            if (HasInternalErrors || !Listener || !wheel || wheel.vehicleInstance is not { } vehicle)
                return;
            if (wheel.CurrentGroundIndex != currentGround)
                ChangeGround();
            Squeal(vehicle);
            if (current is null)
                return;

            ref readonly var hit = ref wheel.lateHitInfo;
            var forward = hit.ForwardSlip * (wheel.LateRPM >= 0f ? 1f : -1f);
            forwardSlip = Utility.InverseLerp(0.05f, 1f, Utility.Clamp01(forward));
            brakeSlip = Utility.InverseLerp(0.05f, 1f, Utility.Clamp01(-forward));
            sidewaysSlip = MathF.Abs(hit.SidewaysSlip);

            var volume = Settings.Grounds[currentGround].Volume * Settings.SFXVolume;
            if (wheel.tireHealth > 0f)
                Roll(current, volume);
            else
                RollFlat(current, volume);
        }

        /// <summary>Pauses the sounds of the previous ground. They continue when the wheel returns to it.</summary>
        void ChangeGround()
        {
            current?.Pause();
            currentGround = wheel.CurrentGroundIndex;
            current = currentGround < 0 ? null : grounds[currentGround] ??= new(wheel, Settings.Grounds[currentGround]);
        }

        /// <summary>Hot brakes squeal.</summary>
        void Squeal(Vehicle vehicle)
        {
            if (!brakeSource)
                return;
            var volume =
                Utility.Clamp01(vehicle.inputs.Brake + vehicle.inputs.Handbrake)
                * Utility.Clamp01(MathF.Abs(wheel.RPM) * 0.025f)
                * wheel.BrakeTorqueLoss
                * Settings.SFXVolume;
            Set(brakeSource, volume, 1f);
        }

        void Roll(GroundSources ground, float volume)
        {
            ground.PauseFlat();
            Set(ground.ForwardSkid, forwardSlip * volume, forwardSlip);
            Set(ground.BrakeSkid, brakeSlip * volume, brakeSlip);
            Set(ground.SidewaysSkid, sidewaysSlip * volume, Utility.Clamp01(sidewaysSlip / wheel.sidewaysExtremumSlip));
            Set(ground.Roll, RollingVolume(0.01f) * volume, forwardSlip + 1f);
        }

        void RollFlat(GroundSources ground, float volume)
        {
            ground.PauseWhole();
            Set(ground.FlatSkid, Utility.Clamp01(wheel.totalSlipFactor) * volume, Utility.Clamp01(wheel.totalSlip));
            Set(ground.FlatRoll, RollingVolume(0.02f) * volume, Utility.Clamp01(MathF.Abs(wheel.Speed) * 0.1f));
        }

        /// <summary>Volume of the rolling noise. It grows with the speed in km/h, and fades as the wheel skids.</summary>
        float RollingVolume(float bySpeed) =>
            wheel.IsGrounded ? Utility.Lerp(Utility.Clamp01(MathF.Abs(wheel.Speed) * bySpeed), 0f, wheel.totalSlipFactor) : 0f;

        static void Set(VehicleAudioSource? loop, float volume, float pitch)
        {
            if (!loop)
                return;
            loop.source!.Volume = volume;
            loop.source.Pitch = pitch;
            if (Utility.Approximately(volume, 0f))
                loop.PauseIfPlaying();
            else
                loop.Resume();
        }

        sealed class GroundSources(VehicleWheel wheel, GroundModule ground)
        {
            public readonly VehicleAudioSource? ForwardSkid = Make(wheel, ground, ground.forwardSkidClip, "ForwardSkidSFX");
            public readonly VehicleAudioSource? BrakeSkid = Make(wheel, ground, ground.brakeSkidClip, "BrakingSkidSFX");
            public readonly VehicleAudioSource? SidewaysSkid = Make(wheel, ground, ground.sidewaysSkidClip, "SidewaysSkidSFX");
            public readonly VehicleAudioSource? Roll = Make(wheel, ground, ground.rollClip, "RollSFX");
            public readonly VehicleAudioSource? FlatSkid = Make(wheel, ground, ground.flatSkidClip, "FlatSkidSFX");
            public readonly VehicleAudioSource? FlatRoll = Make(wheel, ground, ground.flatRollClip, "FlatRollSFX");

            public void Pause()
            {
                PauseWhole();
                PauseFlat();
            }

            public void PauseWhole()
            {
                if (ForwardSkid)
                    ForwardSkid.PauseIfPlaying();
                if (BrakeSkid)
                    BrakeSkid.PauseIfPlaying();
                if (SidewaysSkid)
                    SidewaysSkid.PauseIfPlaying();
                if (Roll)
                    Roll.PauseIfPlaying();
            }

            public void PauseFlat()
            {
                if (FlatSkid)
                    FlatSkid.PauseIfPlaying();
                if (FlatRoll)
                    FlatRoll.PauseIfPlaying();
            }

            static VehicleAudioSource? Make(VehicleWheel wheel, in GroundModule ground, AudioClip? clip, string name)
            {
                if (!clip)
                    return null;
                var made = VehicleAudio.NewAudioSource(
                    wheel,
                    ground.Name + name,
                    5f,
                    35f,
                    0f,
                    clip,
                    true,
                    false,
                    true,
                    0f,
                    Settings.audioMixers?.wheelEffects
                );
                // Start each wheel at a different point of the loop. In unison, four wheels would sound like one.
                if (made)
                    made.StartsAt = clip.Seconds * (Math.Max(wheel.ModuleIndex, 0) * 0.23f % 1f);
                return made;
            }
        }
    }
}
