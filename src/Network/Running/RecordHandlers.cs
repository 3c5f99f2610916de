namespace ZarnNetwork;

/// <summary>Handlers of received records, one per type.</summary>
sealed class RecordHandlers<TSender>
{
    readonly Dictionary<uint, Action<TSender, NetworkReader>> handlers = [];

    /// <summary>Replaces any previous handler.</summary>
    public void Set<T>(Action<TSender, T> handler)
        where T : struct, INetworkRecord => handlers[NumberOf<T>.Value] = (sender, reader) => handler(sender, Form<T>.Read(reader));

    public static void Write<T>(NetworkWriter message, T record)
        where T : struct, INetworkRecord
    {
        message.Clear();
        message.Write((byte)MessageKind.Record);
        message.WriteCompact(NumberOf<T>.Value);
        Form<T>.Write(message, record);
    }

    public void Read(TSender sender, NetworkReader reader)
    {
        var number = reader.ReadCompactUInt();
        if (!handlers.TryGetValue(number, out var handle))
            throw new BadDataException($"There is no handler for records of type {number}.");
        handle(sender, reader);
    }

    /// <summary>Identifier of the type, the same in every process.</summary>
    static class NumberOf<T>
    {
        public static readonly uint Value = Hash(typeof(T).FullName!);

        static uint Hash(string name)
        {
            var hash = 2166136261;
            foreach (var letter in name)
                hash = (hash ^ letter) * 16777619;
            return hash;
        }
    }
}
