namespace Nimbo.UI;

/// <summary>Marks the canvas on which a scene's windows open.</summary>
public sealed class CanvasRoot : Component
{
    public static CanvasRoot? Instance;

    protected override void OnCreated() => Instance = this;
}
