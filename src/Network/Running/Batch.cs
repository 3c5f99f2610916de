namespace ZarnNetwork;

/// <summary>Splits received data into messages, each of which is preceded by its length.</summary>
/// <param name="maxTextLength">Maximum length of the texts in the messages. Longer ones are cut off.</param>
sealed class Batch(int maxTextLength = int.MaxValue)
{
    readonly NetworkReader whole = new();
    readonly NetworkReader message = new() { MaxTextLength = maxTextLength };

    /// <summary>
    /// Passes each message to the handler. Exceptions are logged, except for <see cref="BadDataException"/>, which the caller handles.
    /// </summary>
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
