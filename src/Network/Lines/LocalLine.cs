namespace ZarnNetwork;

/// <summary>Connects server and client in the same program, without sockets or threads. Data arrives at once.</summary>
public sealed class LocalLine : ILine
{
    NetworkWriter arriving = new();
    NetworkWriter read = new();
    LocalLine other = null!;

    public static (ILine ServerEnd, ILine ClientEnd) Make()
    {
        var (a, b) = (new LocalLine(), new LocalLine());
        a.other = b;
        b.other = a;
        return (a, b);
    }

    public bool IsOpen { get; private set; } = true;

    public void Send(ReadOnlySpan<byte> bytes)
    {
        if (IsOpen)
            other.arriving.Write(bytes);
    }

    public void SendLoose(ReadOnlySpan<byte> bytes) => Send(bytes);

    public ArraySegment<byte> Receive()
    {
        (arriving, read) = (read, arriving);
        arriving.Clear();
        return new(read.Buffer, 0, read.Length);
    }

    public void Close() => IsOpen = other.IsOpen = false;
}
