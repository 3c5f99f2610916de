using System.Net;
using System.Net.Sockets;
using LiteNetLib;
using LiteNetLib.Layers;

namespace ZarnNetwork;

/// <summary>The settings that both ends share.</summary>
static class SocketNet
{
    const int SilenceMilliseconds = 10_000;

    /// <summary>Pieces of about 1,000 bytes: the most that a frame may send to one client.</summary>
    const ushort MostFragments = 250;

    /// <summary>Whom an address belongs to: of the long ones a household has any number, which begin alike.</summary>
    public static IPAddress MachineOf(IPAddress address)
    {
        const int household = 8; // bytes
        if (address.AddressFamily != AddressFamily.InterNetworkV6)
            return address;
        if (address.IsIPv4MappedToIPv6)
            return address.MapToIPv4();
        var bytes = address.GetAddressBytes();
        Array.Clear(bytes, household, bytes.Length - household);
        return new(bytes);
    }

    /// <summary>Damaged packets are thrown away before the library looks at them: it would take some for good.</summary>
    public static NetManager Make(EventBasedNetListener listener) =>
        new(listener, new Crc32cLayer())
        {
            AutoRecycle = true,
            DisconnectTimeout = SilenceMilliseconds,
            MaxFragmentsCount = MostFragments,
        };
}
