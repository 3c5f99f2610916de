namespace Rigwork.Base;

public partial class VehicleEngine
{
    public enum OutputType
    {
        EngineAndExhaust,
        Engine,
        Exhaust,
    }

    /// <summary>One set of clips for pulling and coasting, or two.</summary>
    public enum CelerationType
    {
        Merged,
        Separated,
    }

    /// <summary>How the engine sounds; frequencies in Hz.</summary>
    public sealed class AudioModule
    {
        public OutputType outputs;
        public CelerationType celerationType;
        public AudioClip? startingClip;

        /// <summary>The folder of its clips, below <see cref="ToolkitSettings.EngineSFXFolderPath"/>.</summary>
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
            (lowRPMVolume, maxRPMDistortion, overRPMDistortion) = (m.lowRPMVolume, m.maxRPMDistortion, m.overRPMDistortion);
            decelLowPassFrequency = m.decelLowPassFrequency;
            useAccelLowPass = m.useAccelLowPass;
            accelLowPassFrequency = m.accelLowPassFrequency;
            accelLowPassRPMEnd = m.accelLowPassRPMEnd;
            (useLowPassDamping, lowPassDamping, mixerGroups) = (m.useLowPassDamping, m.lowPassDamping, m.mixerGroups);
        }

        /// <summary>A clip and the engine speed it was recorded at.</summary>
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
            public float cutOffFrequency,
                distortionLevel,
                volume,
                pitch,
                rpm;
            public bool enabled;
        }
    }

    /// <summary>The sound settings as plain numbers.</summary>
    public readonly struct AudioAccess
    {
        public readonly OutputType outputs;
        public readonly CelerationType celerationType;
        public readonly float lowRPMVolume,
            maxRPMDistortion,
            overRPMDistortion,
            decelLowPassFrequency,
            accelLowPassFrequency,
            accelLowPassRPMEnd,
            lowPassDamping;
        public readonly bool useAccelLowPass,
            useLowPassDamping;

        public AudioAccess(AudioModule? m)
        {
            if (m is null)
                return;
            (outputs, celerationType) = (m.outputs, m.celerationType);
            lowRPMVolume = m.lowRPMVolume;
            maxRPMDistortion = m.maxRPMDistortion;
            overRPMDistortion = m.overRPMDistortion;
            decelLowPassFrequency = m.decelLowPassFrequency;
            (useAccelLowPass, accelLowPassFrequency, accelLowPassRPMEnd) = (
                m.useAccelLowPass,
                m.accelLowPassFrequency,
                m.accelLowPassRPMEnd
            );
            (useLowPassDamping, lowPassDamping) = (m.useLowPassDamping, m.lowPassDamping);
        }

        public static implicit operator AudioAccess(AudioModule? module) => new(module);
    }
}
