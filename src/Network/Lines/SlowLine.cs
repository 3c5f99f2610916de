namespace ZarnNetwork;

/// <summary>
/// Simulates a bad connection within one program, for testing: received data is delayed, and some loose messages are lost.
/// </summary>
/// <param name="minDelay">Minimum delay, in seconds.</param>
/// <param name="extraDelay">Maximum additional delay, in seconds.</param>
/// <param name="lossShare">Share of the loose messages sent from this end that are lost, 0 to 1.</param>
public sealed class SlowLine(ILine line, Random random, double minDelay, double extraDelay, double lossShare) : ILine
{
    readonly Queue<(double Due, byte[] Bytes)> underway = new();
    double last;

    public bool IsOpen => line.IsOpen;

    public void Send(ReadOnlySpan<byte> bytes) => line.Send(bytes);

    public void SendLoose(ReadOnlySpan<byte> bytes)
    {
        if (random.NextDouble() >= lossShare)
            line.SendLoose(bytes);
    }

    public ArraySegment<byte> Receive()
    {
        var received = line.Receive();
        if (received.Count > 0)
        {
            last = Math.Max(last, Time.ExactNow + minDelay + extraDelay * random.NextDouble());
            underway.Enqueue((last, [.. received]));
        }
        var arrived = new List<byte>();
        while (underway.TryPeek(out var next) && next.Due <= Time.ExactNow)
            arrived.AddRange(underway.Dequeue().Bytes);
        return new([.. arrived]);
    }

    public void Close() => line.Close();
}
