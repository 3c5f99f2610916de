namespace ZarnEngine;

/// <summary>Records what players do.</summary>
public interface IAnalytics
{
    /// <summary>Starts the online services that the analytics need. Fails if they aren't available; can be called again.</summary>
    Task Initialize();

    void StartCollection();
    void SendDesignEvent(string text);
}
