namespace ZarnStudios;

/// <summary>A class whose messages can be switched on and off.</summary>
public sealed class LogLayer
{
    /// <summary>The class's short name.</summary>
    public string Name = "";
    public bool Enabled;
}

/// <summary>Which classes the layered log prints.</summary>
public sealed class LogLayerSO : DataAsset
{
    public List<LogLayer> LogLayers = [];
}
