namespace Nimbo.UI;

/// <summary>Marks the canvas of a scene under which windows open.</summary>
public sealed class CanvasRoot : Component
{
    public static CanvasRoot? Instance;

    protected override void OnCreated() => Instance = this;
}
