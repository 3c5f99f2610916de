using System.Security.Cryptography;
using LiteNetLib;
using LiteNetLib.Utils;

namespace ZarnNetwork;

/// <summary>Opens a line to a game server.</summary>
public static class SocketDialer
{
    /// <summary>At once; the server answers later, or never. Null when the setting names no server.</summary>
    public static ILine? Dial(string setting)
    {
        if (GameServerAddress.Parse(setting) is not { } server) return null;
        var listener = new EventBasedNetListener();
        var net = SocketNet.Make(listener);
        var fresh = Seal.FreshKey();
        var line = new SocketLine(net.TriggerUpdate) { Poll = net.PollEvents };
        line.Closed += () =>
        {
            net.Stop(true);
            fresh.Dispose();
        };
        listener.PeerConnectedEvent += peer => line.Peer = peer;
        listener.PeerDisconnectedEvent += (_, _) => line.Close();
        listener.NetworkReceiveEvent += (_, reader, _, method) =>
        {
            var bytes = reader.GetRemainingBytesSpan();
            if (line.IsSealed) line.Take(bytes, method == DeliveryMethod.Unreliable);
            else TakeServersKey(line, fresh, server.Key, bytes.ToArray());
        };
        var hello = new NetDataWriter();
        hello.Put(fresh.ExportSubjectPublicKeyInfo());
        if (net.Start()) net.Connect(server.Host, server.Port, hello);
        else line.Close();
        return line;
    }

    static void TakeServersKey(SocketLine line, ECDiffieHellman fresh, byte[] known, byte[] key)
    {
        try { line.SealWith(Seal.OfClient(fresh, known, key)); }
        catch (BadDataException e)
        {
            Log.Warning($"The game server is not the right one: {e.Message}");
            line.Close();
        }
    }
}
