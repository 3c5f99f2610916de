using System.Buffers.Binary;

namespace ZarnEngine;

/// <summary>Records the mixed sound to a WAV file (16-bit stereo).</summary>
sealed class SoundRecording(string path, float seconds)
{
    readonly SoundRenderer renderer = new(echoLine: 1);
    readonly float[] samples = new float[(int)(seconds * SoundMixer.SampleRate) * 2];
    int written;
    double due;

    public bool IsDone { get; private set; }

    public void Add(VoiceSet set, float frameSeconds)
    {
        due += frameSeconds * SoundMixer.SampleRate;
        var count = Math.Min((int)due * 2, samples.Length - written);
        due -= (int)due;
        renderer.Mix(set, samples.AsSpan(written, count));
        written += count;
        if (written < samples.Length)
            return;
        IsDone = true;
        File.WriteAllBytes(path, ToWav(samples));
    }

    static byte[] ToWav(float[] samples)
    {
        const int headerLength = 44;
        var file = new byte[headerLength + samples.Length * 2];
        "RIFF"u8.CopyTo(file);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(4), file.Length - 8);
        "WAVEfmt "u8.CopyTo(file.AsSpan(8));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(16), 16);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(20), 1);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(22), 2);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(24), SoundMixer.SampleRate);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(28), SoundMixer.SampleRate * 4);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(32), 4);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(34), 16);
        "data"u8.CopyTo(file.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(40), samples.Length * 2);
        for (var i = 0; i < samples.Length; i++)
            BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(headerLength + i * 2), (short)MathF.Round(samples[i] * 32767f));
        return file;
    }
}
