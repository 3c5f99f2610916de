namespace ZarnEngine;

/// <summary>How an audible sound is to be played: all that the device's thread knows about it.</summary>
struct Voice
{
    /// <summary>0 is silence. A new ID starts the clip at <see cref="StartFrame"/>.</summary>
    public long Id;

    public float[] Samples;

    /// <summary>Samples of the clip that follows without a gap; null for none.</summary>
    public float[]? Next;

    public int Channels;
    public bool Loops;

    /// <summary>Number that identifies the beat of a loop. Voices with the same beat are kept in phase; 0 is for none.</summary>
    public int Beat;

    /// <summary>Number of equal cycles in the clip.</summary>
    public int Cycles;

    public double StartFrame;

    /// <summary>Clip frames per output frame.</summary>
    public float Rate;

    public float Left;
    public float Right;

    /// <summary>Whether the sound has a position, so that the reverb of the room applies.</summary>
    public bool Echoes;

    /// <summary>Cutoff in Hz; 0 is off.</summary>
    public float LowPass;

    /// <summary>Cutoff in Hz; 0 is off.</summary>
    public float HighPass;

    public float Resonance;
    public float Distortion;
    public float ChorusDepth;
    public float ChorusRate;
    public float ChorusMix;

    /// <summary>Delay lines of the echo, one per renderer; null is off.</summary>
    public float[][]? EchoLines;

    /// <summary>In output frames.</summary>
    public int EchoDelay;

    public float EchoDecay;
}
