namespace ZarnStudios;

/// <summary>One kind of text in the player's cloud data, and the value that was saved or loaded last.</summary>
[Runtime]
sealed class CloudText
{
    readonly string key,
        initial;

    public CloudText(string key, string initial = "0") => (this.key, this.initial, Value) = (key, initial, initial);

    public string Value { get; set; }

    /// <summary>What is to be saved last: where a line is slow, an earlier choice that arrives meanwhile must not come back.</summary>
    public string Asked { get; set; } = "";

    /// <summary>Most are kept for each car, or for each gender of the character.</summary>
    public string KeyOf(string owner) => key + owner;

    public void Forget() => Value = initial;
}
