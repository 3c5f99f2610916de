using static Rigwork.Base.VehicleEngine;
using static Rigwork.Base.VehicleEngine.AudioModule;

namespace Rigwork.Core;

public partial class Vehicle
{
    public partial class SFXSheet
    {
        /// <summary>Mixes the loops of an engine, depending on its speed, the throttle and the listener's position.</summary>
        internal struct UpdateEngineJob
        {
            const float OpenCutoff = 22000f;

            public VehicleEngineAccess engine;
            public SpeedChanges previousRPMDifferences;

            /// <summary>Smoothed cutoff of the low-pass filter, in Hz. Kept from frame to frame.</summary>
            public float accelRPMLowPassFreq;
            public float fuel;
            public float rawFuel;
            public float rpm;
            public float oldEngineRPM;
            public float rpmInertia;
            public float deltaTime;
            public bool isRunning;
            public bool isElectric;
            public Vector3 listenerLocalPosition;
            public Vector3 engineCenter;
            public Vector3 exhaustsCenter;
            public float engineVolume;
            public float exhaustVolume;

            float lowPassFreq;
            float distortionLevel;

            public void Execute(
                CelerationSourceAccess[] engineAccel,
                CelerationSourceAccess[] engineDecel,
                CelerationSourceAccess[] exhaustAccel,
                CelerationSourceAccess[] exhaustDecel
            )
            {
                ref readonly var audio = ref engine.audio;
                accelRPMLowPassFreq = AccelerationLowPass();
                previousRPMDifferences.Add((rpm - oldEngineRPM) * Utility.Clamp01(rpm - engine.minimumRPM));
                var accelFactor = fuel + Utility.Clamp01(previousRPMDifferences.Mean / MathF.Max(rpmInertia, 1f));
                lowPassFreq = Utility.Lerp(audio.decelLowPassFrequency * (isRunning ? 1f : 0.5f), accelRPMLowPassFreq, accelFactor);
                distortionLevel = isElectric ? 0f : Utility.Lerp(audio.overRPMDistortion, audio.maxRPMDistortion, accelFactor);

                // A motor without an idle speed needs no fade here: its lowest clip fades in from rest.
                var rpmVolume =
                    (engine.minimumRPM > 0f ? Utility.Clamp01(rpm / engine.minimumRPM) : 1f)
                    * Utility.Lerp(audio.lowRPMVolume, 1f, Utility.InverseLerp(engine.minimumRPM, engine.overRevRPM, rpm));
                var (accelShare, decelShare) = audio.celerationType == CelerationType.Separated ? (rawFuel, 1f - rawFuel) : (1f, 0f);
                var (engineShare, exhaustShare) = SharesByListener();
                Mix(engineAccel, rpmVolume * engineVolume * accelShare, engineShare);
                Mix(engineDecel, rpmVolume * engineVolume * decelShare, engineShare);
                Mix(exhaustAccel, rpmVolume * exhaustVolume * accelShare, exhaustShare);
                Mix(exhaustDecel, rpmVolume * exhaustVolume * decelShare, exhaustShare);
            }

            readonly float AccelerationLowPass()
            {
                ref readonly var audio = ref engine.audio;
                if (!audio.useAccelLowPass || audio.accelLowPassFrequency >= OpenCutoff || audio.accelLowPassRPMEnd <= 0f)
                    return OpenCutoff;
                var end = Utility.Lerp(engine.minimumRPM, engine.redlineRPM, audio.accelLowPassRPMEnd);
                var cutoff = Utility.Lerp(audio.accelLowPassFrequency, OpenCutoff, Utility.InverseLerp(engine.minimumRPM, end, rpm));
                return audio.useLowPassDamping ? Utility.Lerp(accelRPMLowPassFreq, cutoff, deltaTime * audio.lowPassDamping) : cutoff;
            }

            /// <summary>
            /// Returns the volumes of engine and exhaust at the listener. The engine is louder in front of the car, the exhaust behind it.
            /// </summary>
            readonly (float Engine, float Exhaust) SharesByListener()
            {
                if (isElectric || engine.audio.outputs != OutputType.EngineAndExhaust)
                    return (1f, 1f);
                var toExhaust =
                    engineCenter == exhaustsCenter ? 1f : Utility.InverseLerp(engineCenter, exhaustsCenter, listenerLocalPosition);
                return ((1f - toExhaust) * 0.5f + 0.5f, toExhaust * 0.5f + 0.5f);
            }

            readonly void Mix(CelerationSourceAccess[] bank, float volume, float share)
            {
                for (var i = 0; i < bank.Length; i++)
                {
                    ref var entry = ref bank[i];
                    if (entry.rpm < 1f)
                        continue;
                    entry.cutOffFrequency = lowPassFreq;
                    entry.distortionLevel = distortionLevel;
                    entry.pitch = rpm / entry.rpm;
                    entry.enabled = isRunning && (bank.Length < 3 || !Utility.Approximately(Window(bank, i, 2), 0f));
                    if (!isRunning)
                        continue; // Keep the volume: the disabled source fades out by itself.
                    if (!entry.enabled)
                        entry.volume = 0f;
                    else
                        entry.volume = bank.Length == 1 ? volume : Window(bank, i, 1) * volume * share;
                }
            }

            /// <summary>
            /// Volume of a clip at the current engine speed: 1 at the clip's own speed, falling to 0 at its neighbors. The highest clip
            /// stays at 1. A <paramref name="reach"/> of 2 widens the range by one more neighbor, to find the clips that must be ready to
            /// play.
            /// </summary>
            readonly float Window(CelerationSourceAccess[] bank, int i, int reach)
            {
                var own = bank[i].rpm;
                var lower = i == 0 ? 0f : bank[Math.Max(i - reach, 0)].rpm;
                var upper = i < 2 ? Math.Min(i + reach, bank.Length - 1) : i + reach;
                var rise = Utility.Clamp01((rpm - lower) / (own - lower));
                return rise - (upper < bank.Length && upper > i ? Utility.Clamp01((rpm - own) / (bank[upper].rpm - own)) : 0f);
            }
        }
    }
}
