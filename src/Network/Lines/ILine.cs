using System.Net;

namespace ZarnNetwork;

/// <summary>One end of a line to another player or server. What goes in at one end comes out at the other, whole and in order.</summary>
public interface ILine
{
    /// <summary>False for good once either end has closed it.</summary>
    bool IsOpen { get; }

    /// <summary>The other end has been heard.</summary>
    bool HasAnswered => true;

    /// <summary>The other end takes less than it is sent: what is large should wait.</summary>
    bool IsCongested => false;

    /// <summary>The other machine; none within a program.</summary>
    IPAddress? Origin => null;

    void Send(ReadOnlySpan<byte> bytes);

    /// <summary>About 1,000 bytes at most, which may get lost or come late: for what is soon out of date.</summary>
    void SendLoose(ReadOnlySpan<byte> bytes);

    /// <summary>Everything that has arrived since the last call; it may be read until the next one.</summary>
    ArraySegment<byte> Receive();

    void Close();
}
