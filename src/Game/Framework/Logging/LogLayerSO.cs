namespace ZarnStudios;

/// <summary>A class whose messages can be switched on and off.</summary>
public sealed class LogLayer
{
    /// <summary>Name of the class without its namespace.</summary>
    public string Name = "";

    public bool Enabled;
}

/// <summary>Settings of <see cref="LayerLogger"/>.</summary>
public sealed class LogLayerSO : DataAsset
{
    public List<LogLayer> LogLayers = [];
}
