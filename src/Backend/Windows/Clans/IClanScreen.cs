namespace Nimbo.UI;

/// <summary>A screen of the clan window.</summary>
public interface IClanScreen
{
    /// <summary>Callback that returns to the home screen.</summary>
    Action? OnBack { get; set; }

    void Show();
    void Hide();
}
