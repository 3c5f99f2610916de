using LiteNetLib;
using LiteNetLib.Layers;

namespace ZarnNetwork;

/// <summary>The settings that both ends share.</summary>
static class SocketNet
{
    const int SilenceMilliseconds = 10_000;
    /// <summary>Of about 1,000 bytes: the most that a frame may send to one client.</summary>
    const ushort MostFragments = 250;

    /// <summary>Damaged packets are thrown away before the library looks at them: it would take some for good.</summary>
    public static NetManager Make(EventBasedNetListener listener) => new(listener, new Crc32cLayer())
    {
        AutoRecycle = true,
        DisconnectTimeout = SilenceMilliseconds,
        MaxFragmentsCount = MostFragments,
    };
}
