namespace NetworkTests;

/// <summary>From one player over the server to the other: 140 to 260 ms each way, and every tenth loose packet is lost.</summary>
sealed class SlowLine(ILine line, Random random) : ILine
{
    const double Least = 0.14, Spread = 0.12, Lost = 0.1;

    readonly Queue<(double Due, byte[] Bytes)> underway = new();
    double last;

    public bool IsOpen => line.IsOpen;

    public void Send(ReadOnlySpan<byte> bytes) => line.Send(bytes);

    public void SendLoose(ReadOnlySpan<byte> bytes)
    {
        if (random.NextDouble() >= Lost) line.SendLoose(bytes);
    }

    public ArraySegment<byte> Receive()
    {
        var come = line.Receive();
        last = Math.Max(last, Time.ExactNow + Least + Spread * random.NextDouble());
        if (come.Count > 0) underway.Enqueue((last, [.. come]));
        var arrived = new List<byte>();
        while (underway.TryPeek(out var next) && next.Due <= Time.ExactNow) arrived.AddRange(underway.Dequeue().Bytes);
        return new([.. arrived]);
    }

    public void Close() => line.Close();
}
