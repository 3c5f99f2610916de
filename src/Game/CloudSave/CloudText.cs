namespace ZarnStudios;

/// <summary>One kind of text in the player's cloud data, and the value that was last saved or loaded.</summary>
[Runtime]
sealed class CloudText(string key)
{
    const string Initial = "0";

    public string Value { get; set; } = Initial;

    /// <summary>
    /// Value of the latest request to save. A request that finishes after a newer one was made raises no event, because its value is out of
    /// date.
    /// </summary>
    public string Requested { get; set; } = "";

    /// <summary>
    /// Returns the key in the cloud data. The owner is a gender's letter, or empty if the player has only one such text.
    /// </summary>
    public string KeyOf(string owner) => key + owner;

    public void Reset() => Value = Initial;
}
