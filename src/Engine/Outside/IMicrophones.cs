namespace ZarnEngine;

/// <summary>The microphones of this machine.</summary>
public interface IMicrophones
{
    /// <summary>By name, the usual one first; empty where there are none.</summary>
    IReadOnlyList<string> Names { get; }

    /// <summary>Takes it into use until it is disposed of; null when that isn't possible.</summary>
    IMicrophone? Open(string name);
}

public interface IMicrophone : IDisposable
{
    /// <summary>It couldn't be opened, or was taken away.</summary>
    bool HasFailed { get; }

    /// <summary>What was heard since the last call, one channel at the mixer's rate; answers how many samples. Never waits.</summary>
    int Read(Span<float> samples);
}
