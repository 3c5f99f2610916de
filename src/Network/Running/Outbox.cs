namespace ZarnNetwork;

/// <summary>Collects outgoing messages for one line until the end of the frame.</summary>
sealed class Outbox
{
    /// <summary>Maximum size of the unreliable data in one packet, in bytes. It leaves room for all headers.</summary>
    const int MaxLooseBytes = 960;

    readonly NetworkWriter ordered = new();
    readonly NetworkWriter loose = new();

    public void Add(NetworkWriter message) => Append(ordered, message);

    public void AddLoose(NetworkWriter message, ILine line)
    {
        if (loose.Length + message.Length + 2 > MaxLooseBytes)
            FlushLoose(line);
        Append(loose, message);
    }

    static void Append(NetworkWriter box, NetworkWriter message)
    {
        box.WriteCompact((ulong)message.Length);
        box.Write(message.Written);
    }

    public void Flush(ILine line)
    {
        if (ordered.Length > 0)
            line.Send(ordered.Written);
        ordered.Clear();
        FlushLoose(line);
    }

    void FlushLoose(ILine line)
    {
        if (loose.Length > 0)
            line.SendLoose(loose.Written);
        loose.Clear();
    }

    public void Clear()
    {
        ordered.Clear();
        loose.Clear();
    }
}
