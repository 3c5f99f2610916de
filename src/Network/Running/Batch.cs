namespace ZarnNetwork;

/// <summary>Takes apart what came over a line: messages with their lengths before them.</summary>
sealed class Batch
{
    readonly NetworkReader whole = new(),
        message = new();

    /// <summary>An error of whoever handles a message is logged; data that nobody can have sent reaches the caller.</summary>
    public void Read<T>(
        ArraySegment<byte> bytes,
        IReadOnlyDictionary<uint, NetworkIdentity> objects,
        T sender,
        Action<T, NetworkReader> handle
    )
    {
        if (bytes.Count == 0)
            return;
        whole.Open(bytes.Array!, bytes.Offset, bytes.Count);
        whole.Objects = objects;
        while (whole.Left > 0)
        {
            whole.Slice((int)Math.Min(whole.ReadCompact(), int.MaxValue), message);
            try
            {
                handle(sender, message);
            }
            catch (Exception e) when (e is not BadDataException)
            {
                Log.Exception(e, null);
            }
        }
    }
}
