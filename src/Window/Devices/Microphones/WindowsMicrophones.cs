using System.Runtime.InteropServices;
using ZarnEngine;

namespace ZarnWindow;

sealed unsafe partial class WindowsMicrophones : IMicrophones
{
    public IReadOnlyList<string> Names => [.. Enumerable.Range(0, (int)waveInGetNumDevs()).Select(NameOf)];

    public IMicrophone? Open(string name) =>
        Names.ToList().IndexOf(name) is >= 0 and var number ? new WindowsMicrophone((uint)number) : null;

    static string NameOf(int number)
    {
        Abilities abilities;
        return waveInGetDevCapsW((nuint)number, &abilities, (uint)sizeof(Abilities)) == 0
            ? new string(abilities.Name)
            : $"Microphone {number + 1}";
    }

    [StructLayout(LayoutKind.Sequential, Pack = 1)]
    struct Abilities
    {
        public ushort Maker;
        public ushort Product;
        public uint Version;
        public fixed char Name[32];
        public uint Formats;
        public ushort Channels;
        public ushort Reserved;
    }

    [LibraryImport("winmm.dll")]
    private static partial uint waveInGetNumDevs();

    [LibraryImport("winmm.dll")]
    private static partial uint waveInGetDevCapsW(nuint device, Abilities* abilities, uint size);
}
