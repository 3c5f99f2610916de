using System.Globalization;
using static Rigwork.Base.VehicleEngine;
using static Rigwork.Base.VehicleEngine.AudioModule;

namespace Rigwork.Core;

public partial class Vehicle
{
    public partial class SFXSheet
    {
        /// <summary>
        /// Engine volume of other cars while the player drives. Players must hear their own engine to know when to shift, even on a full
        /// grid.
        /// </summary>
        const float VolumeOfOthers = 0.55f;

        // Four banks of loops: under power and coasting, each recorded at the engine and at the exhaust. Each loop is for one engine speed.
        CelerationSource[]? engineAccelerationSources;
        CelerationSource[]? engineDecelerationSources;
        CelerationSource[]? exhaustsAccelerationSources;
        CelerationSource[]? exhaustsDecelerationSources;
        CelerationSourceAccess[] engineAcceleration = [];
        CelerationSourceAccess[] engineDeceleration = [];
        CelerationSourceAccess[] exhaustsAcceleration = [];
        CelerationSourceAccess[] exhaustsDeceleration = [];
        readonly SpeedChanges previousRPMDifferences = new();
        float accelRPMLowPassFreq;
        float oldEngineRPM;

        public VehicleAudioSource? engineStartingSource;

        void BuildEngine(VehicleEngine engine)
        {
            var audio = engine.Audio;
            var mixers = vehicle.AudioMixers;
            engineStartingSource = NewSource("EngineStartSFX", engineCenter, 5f, 10f, audio.startingClip, false, mixers.Engine);

            var folder = Path.Combine(
                Settings.EngineSFXFolderPath,
                string.IsNullOrEmpty(audio.folderName) ? engine.Name : audio.folderName
            );
            var isSeparated = audio.celerationType == CelerationType.Separated;
            if (audio.outputs != OutputType.Exhaust)
                BuildOutput("Engine", engineCenter, mixers.Engine, out engineAccelerationSources, out engineDecelerationSources);
            if (!vehicle.IsElectric && audio.outputs != OutputType.Engine)
                BuildOutput("Exhaust", exhaustsCenter, mixers.Exhaust, out exhaustsAccelerationSources, out exhaustsDecelerationSources);
            engineAcceleration = AccessOf(engineAccelerationSources);
            engineDeceleration = AccessOf(engineDecelerationSources);
            exhaustsAcceleration = AccessOf(exhaustsAccelerationSources);
            exhaustsDeceleration = AccessOf(exhaustsDecelerationSources);

            void BuildOutput(string name, Vector3 position, AudioGroup? mixer, out CelerationSource[]? accel, out CelerationSource[]? decel)
            {
                var path = Path.Combine(folder, name);
                accel = BuildBank(isSeparated ? Path.Combine(path, "Accel") : path, "AccelerationSFX", name, position, mixer);
                decel = isSeparated ? BuildBank(Path.Combine(path, "Decel"), "DecelerationSFX", name, position, mixer) : null;
            }
        }

        CelerationSource[]? BuildBank(string folder, string parent, string output, Vector3 position, AudioGroup? mixer)
        {
            if (LoadBank(Game.Current.Assets.LoadLabel<AudioClip>(folder)) is not { } clips)
                return null;
            var holder = VehicleAudio.ChildOf(soundParent!, parent);
            return Array.ConvertAll(clips, clip =>
            {
                var name = string.Create(CultureInfo.InvariantCulture, $"{output}Accel{clip.Rpm}SFX");
                var wrapper = NewSource(name, position, 5f, 75f, clip.Clip, true, mixer)!;
                wrapper.Transform.SetParent(holder, keepWorldPose: false);
                // Keep all loops in phase with the crankshaft. Otherwise they would cancel each other out where they overlap.
                wrapper.source!.Beat = vehicle.Number;
                wrapper.source.Pitch = 0f;
                return new CelerationSource
                {
                    instance = wrapper,
                    distortionFilter = wrapper.SceneObject.AddComponent<DistortionFilter>(f => f.Level = 0f),
                    lowPassFilter = wrapper.SceneObject.AddComponent<LowPassFilter>(),
                    rpm = clip.Rpm,
                };
            });
        }

        static CelerationSourceAccess[] AccessOf(CelerationSource[]? sources) =>
            Array.ConvertAll(sources ?? [], s => new CelerationSourceAccess { rpm = s.rpm });

        /// <summary>Picks clips from a folder, evenly and up to the maximum in the settings, and sorts them by engine speed.</summary>
        internal static CelerationClip[]? LoadBank(IReadOnlyList<AudioClip> found)
        {
            if (found.Count == 0)
                return null;
            var bank = new CelerationClip[Math.Min(found.Count, Settings.maxEngineSFXClips)];
            for (var i = 0; i < bank.Length; i++)
            {
                var clip = found[(int)MathF.Round(bank.Length < 2 ? 0f : (float)i / (bank.Length - 1) * (found.Count - 1))];
                bank[i] = new(clip, RpmOf(clip.Name));
            }
            Array.Sort(bank);
            return bank;
        }

        static float RpmOf(string name)
        {
            var highest = 0f;
            foreach (var part in name.Split(Settings.engineSFXNameSplitter, StringSplitOptions.RemoveEmptyEntries))
                if (float.TryParse(part, CultureInfo.InvariantCulture, out var number))
                    highest = MathF.Max(highest, number);
            return highest;
        }

        /// <summary>Moving average of the changes in engine speed.</summary>
        internal sealed class SpeedChanges
        {
            readonly float[] last = new float[10];
            int count;

            public void Add(float change) => last[count++ % last.Length] = change;

            public float Mean
            {
                get
                {
                    var sum = 0f;
                    foreach (var change in last)
                        sum += change;
                    return count == 0 ? 0f : sum / Math.Min(count, last.Length);
                }
            }
        }

        void UpdateEngine()
        {
            ref readonly var stats = ref vehicle.stats;
            if (oldEngineRPM == 0f)
                oldEngineRPM = stats.engineRPM;
            var volume = Manager?.PlayerVehicle.Alive() is { } player && player != vehicle ? Volume * VolumeOfOthers : Volume;
            var job = new UpdateEngineJob
            {
                engine = vehicle.engineAccess,
                previousRPMDifferences = previousRPMDifferences,
                accelRPMLowPassFreq = accelRPMLowPassFreq,
                fuel = vehicle.inputs.Fuel,
                rawFuel = vehicle.inputs.RawFuel,
                rpm = stats.engineRPM,
                rpmInertia = stats.engineRPMInertia,
                isRunning = stats.isEngineRunning,
                isElectric = vehicle.IsElectric,
                listenerLocalPosition = vehicle.Transform.InverseTransformPoint(Listener!.Transform.Position),
                engineCenter = engineCenter,
                exhaustsCenter = exhaustsCenter,
                engineVolume = volume * vehicle.AudioMixers.EngineVolume,
                exhaustVolume = volume * vehicle.AudioMixers.ExhaustVolume,
                oldEngineRPM = oldEngineRPM,
                deltaTime = Time.Delta,
            };
            job.Execute(engineAcceleration, engineDeceleration, exhaustsAcceleration, exhaustsDeceleration);
            accelRPMLowPassFreq = job.accelRPMLowPassFreq;
            oldEngineRPM = stats.engineRPM;

            Apply(engineAcceleration, engineAccelerationSources);
            Apply(engineDeceleration, engineDecelerationSources);
            Apply(exhaustsAcceleration, exhaustsAccelerationSources);
            Apply(exhaustsDeceleration, exhaustsDecelerationSources);
        }

        static void Apply(CelerationSourceAccess[] access, CelerationSource[]? sources)
        {
            for (var i = 0; i < access.Length && sources is not null; i++)
            {
                ref readonly var wanted = ref access[i];
                var source = sources[i].instance!.source!;
                if (wanted.rpm < 1f)
                {
                    if (source.IsPlaying)
                        source.Stop();
                    continue;
                }
                source.Enabled = wanted.enabled;
                if (wanted.enabled && !source.IsPlaying)
                    source.Play();
                sources[i].distortionFilter!.Level = wanted.distortionLevel;
                sources[i].lowPassFilter!.Cutoff = wanted.cutOffFrequency;
                source.Volume = wanted.volume;
                source.Pitch = wanted.pitch;
            }
        }
    }
}
