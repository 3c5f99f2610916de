using static Rigwork.Base.VehicleEngine.AudioModule;

namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>All sounds of a car except those of its wheels. Replaced whenever the car is rebuilt.</summary>
    public sealed partial class SFXSheet : IDisposable
    {
        readonly Vehicle vehicle;
        readonly Transform? soundParent;
        readonly Vector3 engineCenter;
        readonly Vector3 exhaustsCenter;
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
            exhaustsCenter = CenterOf(vehicle.Exhausts, engineCenter);
            BuildEngine(engine);
            if (!vehicle.IsElectric)
                BuildExhaustAndGears();
            BuildChargers();
            BuildTransmission();
            BuildSurroundings();
        }

        Vector3 GearPosition => (engineCenter + vehicle.ChassisBounds.Center) / 2f;

        static Vector3 CenterOf(VehicleExhaust[] exhausts, Vector3 without)
        {
            if (exhausts.Length == 0)
                return without;
            var sum = Vector3.Zero;
            foreach (var exhaust in exhausts)
                sum += exhaust.localPosition;
            return sum / exhausts.Length;
        }

        /// <summary>Runs once per frame, and only if there is a listener.</summary>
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

        /// <summary>
        /// Stops the loops when the car is disabled, because nothing updates them then. They restart when it is enabled again.
        /// </summary>
        internal void StopLoops()
        {
            if (!soundParent)
                return;
            foreach (var sound in soundParent.SceneObject.GetComponentsInChildren<VehicleAudioSource>())
                if (sound.source is { IsDestroyed: false, Loops: true })
                    sound.StopIfPlaying();
        }

        /// <summary>Unloads the engine's clips. The sources are destroyed with their parent object.</summary>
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
