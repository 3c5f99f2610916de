using static Rigwork.Base.VehicleEngine.AudioModule;

namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>All sounds of a car but those of its wheels; lives from one start of the car to the next.</summary>
    public sealed partial class SFXSheet : IDisposable
    {
        readonly Vehicle vehicle;
        readonly Transform? soundParent;
        readonly Vector3 engineCenter,
            exhaustsCenter;
        int frameCount = -1;

        static float Volume => Settings.SFXVolume;

        public SFXSheet(Vehicle vehicle)
        {
            this.vehicle = vehicle;
            if (HasInternalErrors || VehicleAudio.FolderOf(vehicle) is not { } parent)
                return;
            vehicle.SFXParent = soundParent = parent;
            impactSources = new ImpactSources(vehicle, Settings.impactClips);
            if (vehicle.IsTrailer || vehicle.Engine is not { } engine || vehicle.Chassis is not { } chassis)
            {
                if (vehicle.IsTrailer)
                    BuildSurroundings();
                return;
            }
            engineCenter = chassis.EngineCenterPosition;
            exhaustsCenter = Middle(vehicle.Exhausts, engineCenter);
            BuildEngine(engine);
            if (!vehicle.IsElectric)
                BuildExhaustAndGears();
            BuildChargers();
            BuildTransmission();
            BuildSurroundings();
        }

        Vector3 GearPosition => (engineCenter + vehicle.ChassisBounds.Centre) / 2f;

        static Vector3 Middle(VehicleExhaust[] exhausts, Vector3 without)
        {
            if (exhausts.Length == 0)
                return without;
            var sum = Vector3.Zero;
            foreach (var exhaust in exhausts)
                sum += exhaust.localPosition;
            return sum / exhausts.Length;
        }

        /// <summary>Once a frame, and only if there are ears.</summary>
        public void Update()
        {
            if (HasInternalErrors || !Listener || frameCount == Time.Frame || vehicle.engine is null || !soundParent)
                return;
            UpdateEngine();
            UpdateExhaust();
            UpdateTurbocharger();
            UpdateSupercharger();
            UpdateNOS();
            UpdateTransmission();
            UpdateWind();
            frameCount = Time.Frame;
        }

        /// <summary>Nobody updates the loops of a car that is switched off; they come back with it.</summary>
        internal void FallSilent()
        {
            if (!soundParent)
                return;
            foreach (var sound in soundParent.SceneObject.GetComponentsInChildren<VehicleAudioSource>())
                if (sound.source is { IsDestroyed: false, Loops: true })
                    sound.StopIfPlaying();
        }

        /// <summary>Lets go of the engine's clips; the sources go with the car.</summary>
        public void Dispose()
        {
            foreach (
                var bank in new[]
                {
                    engineAccelerationSources,
                    engineDecelerationSources,
                    exhaustsAccelerationSources,
                    exhaustsDecelerationSources,
                }
            )
            foreach (var source in bank ?? [])
                source.instance!.source!.Clip?.Unload();
            engineAccelerationSources = engineDecelerationSources = exhaustsAccelerationSources = exhaustsDecelerationSources = null;
        }

        VehicleAudioSource? NewSource(
            string name,
            Vector3 position,
            float minDistance,
            float maxDistance,
            AudioClip? clip,
            bool loops,
            AudioGroup? mixer
        ) => VehicleAudio.NewAudioSource(vehicle, position, name, minDistance, maxDistance, 0f, clip, loops, false, true, 0f, mixer);

        static VehicleAudioSource? PlayOnce(VehicleAudioSource? source, float volume)
        {
            if (!source)
                return null;
            source.source!.Volume = volume;
            source.PlayOnceAndDisable();
            return source;
        }

        static VehicleAudioSource? PlayAny(VehicleAudioSource?[]? sources, float volume) =>
            sources is { Length: > 0 } ? PlayOnce(sources[Game.Random.Next(sources.Length)], volume) : null;
    }
}
