namespace Rigwork.Base;

public partial class VehicleEngine
{
    public enum OutputType
    {
        EngineAndExhaust,
        Engine,
        Exhaust,
    }

    /// <summary>Whether acceleration and deceleration share one set of clips or have one each.</summary>
    public enum CelerationType
    {
        Merged,
        Separated,
    }

    /// <summary>Sound settings of an engine. Frequencies are in Hz.</summary>
    public sealed class AudioModule
    {
        public OutputType outputs;
        public CelerationType celerationType;
        public AudioClip? startingClip;

        /// <summary>Folder of the engine's clips, below <see cref="ToolkitSettings.EngineSFXFolderPath"/>.</summary>
        public string? folderName;

        public float lowRPMVolume = 0.5f;
        public float maxRPMDistortion = 0.67f;
        public float overRPMDistortion = 0.33f;
        public float decelLowPassFrequency = 5000f;
        public bool useAccelLowPass;
        public float accelLowPassFrequency = 22000f;
        public float accelLowPassRPMEnd = 1f;
        public bool useLowPassDamping;
        public float lowPassDamping = 5f;
        public VehicleAudio.EngineMixersGroup mixerGroups;

        public AudioModule() { }

        public AudioModule(AudioModule m)
        {
            outputs = m.outputs;
            celerationType = m.celerationType;
            startingClip = m.startingClip;
            folderName = m.folderName;
            lowRPMVolume = m.lowRPMVolume;
            maxRPMDistortion = m.maxRPMDistortion;
            overRPMDistortion = m.overRPMDistortion;
            decelLowPassFrequency = m.decelLowPassFrequency;
            useAccelLowPass = m.useAccelLowPass;
            accelLowPassFrequency = m.accelLowPassFrequency;
            accelLowPassRPMEnd = m.accelLowPassRPMEnd;
            useLowPassDamping = m.useLowPassDamping;
            lowPassDamping = m.lowPassDamping;
            mixerGroups = m.mixerGroups;
        }

        /// <summary>A clip and the engine speed at which it was recorded.</summary>
        public readonly record struct CelerationClip(AudioClip Clip, float Rpm) : IComparable<CelerationClip>
        {
            public int CompareTo(CelerationClip other) => Rpm.CompareTo(other.Rpm);
        }

        public struct CelerationSource
        {
            public VehicleAudioSource? instance;
            public DistortionFilter? distortionFilter;
            public LowPassFilter? lowPassFilter;
            public float rpm;
        }

        public struct CelerationSourceAccess
        {
            public float cutOffFrequency;
            public float distortionLevel;
            public float volume;
            public float pitch;
            public float rpm;
            public bool enabled;
        }
    }

    /// <summary>Snapshot of the sound settings.</summary>
    public readonly struct AudioAccess
    {
        public readonly OutputType outputs;
        public readonly CelerationType celerationType;
        public readonly float lowRPMVolume;
        public readonly float maxRPMDistortion;
        public readonly float overRPMDistortion;
        public readonly float decelLowPassFrequency;
        public readonly float accelLowPassFrequency;
        public readonly float accelLowPassRPMEnd;
        public readonly float lowPassDamping;
        public readonly bool useAccelLowPass;
        public readonly bool useLowPassDamping;

        public AudioAccess(AudioModule? m)
        {
            if (m is null)
                return;
            outputs = m.outputs;
            celerationType = m.celerationType;
            lowRPMVolume = m.lowRPMVolume;
            maxRPMDistortion = m.maxRPMDistortion;
            overRPMDistortion = m.overRPMDistortion;
            decelLowPassFrequency = m.decelLowPassFrequency;
            (useAccelLowPass, accelLowPassFrequency, accelLowPassRPMEnd) = (
                m.useAccelLowPass,
                m.accelLowPassFrequency,
                m.accelLowPassRPMEnd
            );
            useLowPassDamping = m.useLowPassDamping;
            lowPassDamping = m.lowPassDamping;
        }

        public static implicit operator AudioAccess(AudioModule? module) => new(module);
    }
}
