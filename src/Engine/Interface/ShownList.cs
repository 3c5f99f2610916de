using System.Runtime.InteropServices;

namespace ZarnEngine;

/// <summary>All active graphics of a canvas in drawing order: parents below their children, later siblings above earlier ones.</summary>
sealed class ShownList
{
    readonly List<ShownGraphic> graphics = [];
    Canvas canvas = null!;
    Arrangement arrangement = null!;

    public ReadOnlySpan<ShownGraphic> Graphics => CollectionsMarshal.AsSpan(graphics);

    public void Collect(Canvas canvas, Arrangement arrangement, PixelRectangle window)
    {
        this.canvas = canvas;
        this.arrangement = arrangement;
        graphics.Clear();
        Visit(canvas.Transform, new(1f, window, true));
    }

    void Visit(Transform transform, Inherited above)
    {
        if (transform is RectTransform rect)
        {
            rect.ShownBy = canvas;
            _ = rect.Size; // Brings the rectangle up to date: only then does it report its next change.
            foreach (var component in transform.SceneObject.ComponentSpan)
            {
                if (component.IsDestroyed || !component.Enabled)
                    continue;
                switch (component)
                {
                    case CanvasGroup group:
                        above = above with
                        {
                            Opacity = above.Opacity * Math.Clamp(group.Opacity, 0f, 1f),
                            BlocksPointer = above.BlocksPointer && group.BlocksPointer,
                        };
                        break;
                    case Selectable widget:
                        above = above with { Opacity = above.Opacity * widget.ShownOpacity };
                        break;
                    case LayoutGroup group:
                        arrangement.MarkResized(group);
                        break;
                }
            }
            foreach (var component in transform.SceneObject.ComponentSpan)
                if (component is Graphic { IsDestroyed: false, Enabled: true } graphic)
                    graphics.Add(new(graphic, above.Opacity, above.Clip, above.BlocksPointer));
            if (transform.SceneObject.GetComponent<Mask>() is { Enabled: true })
                above = above with { Clip = above.Clip.Intersect(rect.PixelBounds()) };
        }
        for (var i = 0; i < transform.ChildCount; i++)
            if (transform.GetChild(i) is { IsDestroyed: false, SceneObject.ActiveSelf: true } child)
                Visit(child, above);
    }

    readonly record struct Inherited(float Opacity, PixelRectangle Clip, bool BlocksPointer);
}
