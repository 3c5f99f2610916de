using System.Buffers.Binary;
using ZarnEngine;

namespace ZarnServices;

/// <summary>Reads the WAV files of speech programs: 16 bits, mono. Their stated length is often a guess.</summary>
static class SpeechWave
{
    /// <summary>Silence added at the end, so an echo can fade away.</summary>
    const float SecondsAfter = 1.2f;

    public static AudioClip Read(ReadOnlySpan<byte> file)
    {
        if (file.Length < 12 || !file[..4].SequenceEqual("RIFF"u8))
            throw new InvalidDataException("It isn't a WAV file.");
        var rate = 0;
        for (var at = 12; at + 8 <= file.Length; )
        {
            var name = file.Slice(at, 4);
            var length = BinaryPrimitives.ReadUInt32LittleEndian(file[(at + 4)..]);
            var content = file[(at + 8)..];
            if (name.SequenceEqual("fmt "u8) && content.Length >= 16)
            {
                if (
                    BinaryPrimitives.ReadInt16LittleEndian(content[2..]) != 1
                    || BinaryPrimitives.ReadInt16LittleEndian(content[14..]) != 16
                )
                    throw new InvalidDataException("Only 16-bit mono can be read.");
                rate = BinaryPrimitives.ReadInt32LittleEndian(content[4..]);
            }
            if (name.SequenceEqual("data"u8) && rate is >= 8000 and <= 192000)
                return ToClip(content[..(int)Math.Min(length, (uint)content.Length)], rate);
            if (length > int.MaxValue - at - 9)
                break;
            at += 8 + (int)(length + (length & 1));
        }
        throw new InvalidDataException("There is no sound in it.");
    }

    static AudioClip ToClip(ReadOnlySpan<byte> data, int rate)
    {
        var samples = new float[data.Length / 2 + (int)(rate * SecondsAfter)];
        for (var i = 0; i < data.Length / 2; i++)
            samples[i] = BinaryPrimitives.ReadInt16LittleEndian(data[(i * 2)..]) / 32768f;
        return new("Speech", samples, sampleRate: rate);
    }
}
