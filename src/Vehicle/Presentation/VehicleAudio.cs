using System.Collections;

namespace Rigwork;

/// <summary>Creates the sound sources of cars and wheels. Each car and each wheel groups them under one child object.</summary>
public static partial class VehicleAudio
{
    const string FolderName = "SoundEffects";

    /// <summary>Mixer group for each kind of sound.</summary>
    public sealed class MixersGroup
    {
        public AudioGroup? chargersEffects;
        public AudioGroup? exhaustEffects;
        public AudioGroup? transmission;
        public AudioGroup? brakeEffects;
        public AudioGroup? supercharger;
        public AudioGroup? turbocharger;
        public AudioGroup? wheelEffects;
        public AudioGroup? NOS;
        public AudioGroup? environmentalEffects;
    }

    public struct EngineMixersGroup
    {
        public AudioGroup? engine;
        public AudioGroup? exhaust;
    }

    public static VehicleAudioSource? NewAudioSource(
        ToolkitBehaviour? parent,
        string name,
        float minDistance,
        float maxDistance,
        float volume,
        AudioClip? clip,
        bool loop,
        bool autoplay,
        bool startDisabled,
        float playDelay = 0f,
        AudioGroup? mixer = null
    ) =>
        NewAudioSource(parent, Vector3.Zero, name, minDistance, maxDistance, volume, clip, loop, autoplay, startDisabled, playDelay, mixer);

    /// <summary>Returns null without a parent, or if the source should play at once but has no clip. Distances are in meters.</summary>
    public static VehicleAudioSource? NewAudioSource(
        ToolkitBehaviour? parent,
        Vector3 localPosition,
        string name,
        float minDistance,
        float maxDistance,
        float volume,
        AudioClip? clip,
        bool loop,
        bool autoplay,
        bool startDisabled,
        float playDelay = 0f,
        AudioGroup? mixer = null
    )
    {
        if (autoplay && !clip || FolderOf(parent) is not { } folder)
            return null;
        var holder = new SceneObject(name, folder);
        holder.Transform.LocalPosition = localPosition;
        var wrapper = holder.AddComponent<VehicleAudioSource>();
        var source = wrapper.source = holder.AddComponent<AudioSource>(s =>
        {
            s.MinDistance = minDistance;
            s.MaxDistance = maxDistance;
            s.FadesEvenly = true;
            s.SpatialBlend = 1f;
            s.Clip = clip;
            s.Volume = volume;
            s.Loops = loop;
            s.Group = mixer;
            s.PlaysOnStart = autoplay;
            s.Enabled = !startDisabled;
        });
        if (clip)
            clip.Load();
        if (autoplay && playDelay > 0f)
            source.PlayDelayed(playDelay);
        return wrapper;
    }

    /// <summary>Creates a source for each clip. A missing clip leaves a null entry.</summary>
    public static VehicleAudioSource?[]? NewAudioSources(
        AudioClip?[]? clips,
        ToolkitBehaviour? parent,
        string name,
        float minDistance,
        float maxDistance,
        float volume,
        bool loop,
        bool autoplay,
        bool startDisabled,
        float playDelay = 0f,
        AudioGroup? mixer = null
    ) =>
        NewAudioSources(
            clips,
            parent,
            Vector3.Zero,
            name,
            minDistance,
            maxDistance,
            volume,
            loop,
            autoplay,
            startDisabled,
            playDelay,
            mixer
        );

    public static VehicleAudioSource?[]? NewAudioSources(
        AudioClip?[]? clips,
        ToolkitBehaviour? parent,
        Vector3 localPosition,
        string name,
        float minDistance,
        float maxDistance,
        float volume,
        bool loop,
        bool autoplay,
        bool startDisabled,
        float playDelay = 0f,
        AudioGroup? mixer = null
    )
    {
        if (clips is null || ToolkitSettings.Instance is not { } settings)
            return null;
        var sources = new VehicleAudioSource?[clips.Length];
        for (var i = 0; i < clips.Length; i++)
            if (clips[i] is { } clip)
                sources[i] = NewAudioSource(
                    parent,
                    localPosition,
                    $"{name}{settings.engineSFXNameSplitter}{i}",
                    minDistance,
                    maxDistance,
                    volume,
                    clip,
                    loop,
                    autoplay,
                    startDisabled,
                    playDelay,
                    mixer
                );
        return sources;
    }

    /// <summary>Waits until the source has finished playing, and then destroys it.</summary>
    public static IEnumerator DestroyAudioSource(VehicleAudioSource? source)
    {
        while (source && source.source is { IsPlaying: true })
            yield return null;
        if (source)
            EngineObject.Destroy(source.SceneObject);
    }

    /// <summary>Returns the parent of all sound sources: a child of the car's body, or of the component itself if it isn't a car.</summary>
    internal static Transform? FolderOf(ToolkitBehaviour? parent)
    {
        var body = parent is Vehicle vehicle ? vehicle.GetComponentInChildren<VehicleChassis>(includeInactive: true) : parent;
        return body ? ChildOf(body.Transform, FolderName) : null;
    }

    internal static Transform ChildOf(Transform parent, string name) => parent.Find(name) ?? new SceneObject(name, parent).Transform;
}
