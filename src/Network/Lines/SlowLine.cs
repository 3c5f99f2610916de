namespace ZarnNetwork;

/// <summary>For trials within one program: what arrives at this end took its time, and some of the loose messages sent here are
/// lost.</summary>
/// <param name="least">Seconds underway.</param>
/// <param name="spread">Seconds that it may take longer.</param>
/// <param name="lost">The share of all loose messages that is lost, 0 to 1.</param>
public sealed class SlowLine(ILine line, Random random, double least, double spread, double lost) : ILine
{
    readonly Queue<(double Due, byte[] Bytes)> underway = new();
    double last;

    public bool IsOpen => line.IsOpen;

    public void Send(ReadOnlySpan<byte> bytes) => line.Send(bytes);

    public void SendLoose(ReadOnlySpan<byte> bytes)
    {
        if (random.NextDouble() >= lost)
            line.SendLoose(bytes);
    }

    public ArraySegment<byte> Receive()
    {
        var come = line.Receive();
        if (come.Count > 0)
        {
            last = Math.Max(last, Time.ExactNow + least + spread * random.NextDouble());
            underway.Enqueue((last, [.. come]));
        }
        var arrived = new List<byte>();
        while (underway.TryPeek(out var next) && next.Due <= Time.ExactNow)
            arrived.AddRange(underway.Dequeue().Bytes);
        return new([.. arrived]);
    }

    public void Close() => line.Close();
}
