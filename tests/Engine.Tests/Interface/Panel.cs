using System.Numerics;

namespace EngineTests.Interface;

/// <summary>A canvas in a window of 960 × 540 pixels, half the reference size, and a mouse to use it.</summary>
sealed class Panel : IDisposable
{
    readonly TestGame test = new();

    public Panel()
    {
        test.Game.Drawing.Width = 960;
        test.Game.Drawing.Height = 540;
        Canvas = SceneObject.NewRect("Canvas").AddComponent<Canvas>();
    }

    public Canvas Canvas { get; }
    public Game Game => test.Game;
    public InterfaceState State => test.Game.Interface;

    /// <summary>Adds a rectangle. Its center is measured from the lower left corner of its parent.</summary>
    public RectTransform Rect(string name, float x, float y, float width, float height, Component? parent = null)
    {
        var rect = (RectTransform)SceneObject.NewRect(name, parent ? parent.Transform : Canvas.Transform).Transform;
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = Vector2.Zero;
        rect.AnchoredPosition = new(x, y);
        rect.SizeDelta = new(width, height);
        return rect;
    }

    public Button Button(string name, float x, float y, float width = 100f, float height = 40f, Component? parent = null)
    {
        var ground = Rect(name, x, y, width, height, parent).SceneObject.AddComponent<Image>();
        return ground.SceneObject.AddComponent<Button>(b => b.TargetGraphic = ground);
    }

    public void Frames(int count = 1) => test.Frames(count);

    public void Seconds(float seconds) => test.Seconds(seconds);

    /// <summary>Moves the pointer, in canvas units.</summary>
    public void Point(float x, float y)
    {
        Game.Input.MovePointer(new Vector2(x, y) * 0.5f);
        Frames();
    }

    public void Hold(bool isDown)
    {
        Game.Input.Set(MouseButton.Left, isDown);
        Frames();
    }

    public void Click(float x, float y)
    {
        Point(x, y);
        Hold(true);
        Hold(false);
    }

    public void Tap(Key key)
    {
        Game.Input.Set(key, true);
        Frames();
        Game.Input.Set(key, false);
        Frames();
    }

    public void Dispose() => test.Dispose();
}
