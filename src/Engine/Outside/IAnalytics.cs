namespace ZarnEngine;

/// <summary>Takes notes of what players do.</summary>
public interface IAnalytics
{
    /// <summary>The online services behind it; ends with an error when they can't be had. Safe to ask for again.</summary>
    Task Initialise();
    void StartCollection();
    void SendDesignEvent(string text);
}
