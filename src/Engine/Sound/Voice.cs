namespace ZarnEngine;

/// <summary>What one audible sound shall be like from now on: all that the device's thread gets to know.</summary>
struct Voice
{
    /// <summary>0 is silence; a new number starts the clip anew at <see cref="StartFrame"/>.</summary>
    public long Id;
    public float[] Samples;

    /// <summary>Heard when these have ended; null is nothing else.</summary>
    public float[]? Next;
    public int Channels;
    public bool Loops;

    /// <summary>Voices of one beat, other than 0, keep step by their clips' cycles.</summary>
    public int Beat,
        Cycles;
    public double StartFrame;

    /// <summary>Clip frames for each output frame.</summary>
    public float Rate;
    public float Left,
        Right;

    /// <summary>It has a place, so the room around the ears answers it.</summary>
    public bool Echoes;

    /// <summary>Hz; 0 is off.</summary>
    public float LowPass,
        HighPass;
    public float Resonance;
    public float Distortion;
    public float ChorusDepth,
        ChorusRate,
        ChorusMix;

    /// <summary>Null is off; one line for each that mixes.</summary>
    public float[][]? EchoLines;

    /// <summary>Output frames.</summary>
    public int EchoDelay;
    public float EchoDecay;
}
