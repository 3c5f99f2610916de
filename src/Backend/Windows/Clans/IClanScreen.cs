namespace Nimbo.UI;

/// <summary>One of the clan window's screens.</summary>
public interface IClanScreen
{
    /// <summary>Leads to the home screen.</summary>
    Action? OnBack { get; set; }
    void Show();
    void Hide();
}
