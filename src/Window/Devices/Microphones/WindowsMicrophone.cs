using System.Runtime.InteropServices;
using ZarnEngine;

namespace ZarnWindow;

sealed unsafe partial class WindowsMicrophone : RecordingThread
{
    const string Library = "winmm.dll";
    const int Buffers = 8;
    const ushort Pcm = 1;
    const uint IsDone = 1;

    readonly uint number;

    public WindowsMicrophone(uint number)
    {
        this.number = number;
        Start("Microphone");
    }

    protected override bool Listen()
    {
        var format = new Format
        {
            Tag = Pcm,
            Channels = 1,
            Rate = SoundMixer.SampleRate,
            BytesPerSecond = 2 * SoundMixer.SampleRate,
            BytesPerFrame = 2,
            Bits = 16,
        };
        if (waveInOpen(out var device, number, &format, 0, 0, 0) != 0)
            return false;
        // Native memory, because the system writes into these buffers while this thread waits.
        var memory = (short*)NativeMemory.AllocZeroed(Buffers * Block * sizeof(short));
        var headers = (Header*)NativeMemory.AllocZeroed((nuint)(Buffers * sizeof(Header)));
        try
        {
            for (var i = 0; i < Buffers; i++)
            {
                headers[i] = new() { Data = memory + i * Block, Length = Block * sizeof(short) };
                if (
                    waveInPrepareHeader(device, headers + i, (uint)sizeof(Header)) != 0
                    || waveInAddBuffer(device, headers + i, (uint)sizeof(Header)) != 0
                )
                    return false;
            }
            return waveInStart(device) == 0 && Listen(device, headers);
        }
        finally
        {
            _ = waveInReset(device);
            for (var i = 0; i < Buffers; i++)
                _ = waveInUnprepareHeader(device, headers + i, (uint)sizeof(Header));
            _ = waveInClose(device);
            NativeMemory.Free(headers);
            NativeMemory.Free(memory);
        }
    }

    bool Listen(nint device, Header* headers)
    {
        for (var next = 0; ContinuesAfter(5); )
            while ((Volatile.Read(ref headers[next].Flags) & IsDone) != 0)
            {
                Add(new(headers[next].Data, (int)headers[next].Recorded / sizeof(short)));
                if (waveInAddBuffer(device, headers + next, (uint)sizeof(Header)) != 0)
                    return false;
                next = (next + 1) % Buffers;
            }
        return true;
    }

    [StructLayout(LayoutKind.Sequential, Pack = 1)]
    struct Format
    {
        public ushort Tag;
        public ushort Channels;
        public uint Rate;
        public uint BytesPerSecond;
        public ushort BytesPerFrame;
        public ushort Bits;
        public ushort Extra;
    }

#pragma warning disable CS0649 // Written by the system
    struct Header
    {
        public short* Data;
        public uint Length;
        public uint Recorded;
        public nuint User;
        public uint Flags;
        public uint Loops;
        public nint Next;
        public nuint Reserved;
    }
#pragma warning restore CS0649

    [LibraryImport(Library)]
    private static partial uint waveInOpen(out nint device, uint number, Format* format, nuint callback, nuint instance, uint flags);

    [LibraryImport(Library)]
    private static partial uint waveInPrepareHeader(nint device, Header* header, uint size);

    [LibraryImport(Library)]
    private static partial uint waveInUnprepareHeader(nint device, Header* header, uint size);

    [LibraryImport(Library)]
    private static partial uint waveInAddBuffer(nint device, Header* header, uint size);

    [LibraryImport(Library)]
    private static partial uint waveInStart(nint device);

    [LibraryImport(Library)]
    private static partial uint waveInReset(nint device);

    [LibraryImport(Library)]
    private static partial uint waveInClose(nint device);
}
