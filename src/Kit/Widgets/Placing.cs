using System.Numerics;

namespace ZarnKit;

/// <summary>Where a widget lies: chained to the call that makes it. Inside a row or column only <see cref="Sized{T}"/> and <see
/// cref="Growing{T}"/> count.</summary>
public static class Placing
{
    /// <summary>Its own size, which rows and columns respect. 0 leaves that side as it is.</summary>
    public static T Sized<T>(this T widget, float width, float height = 0f)
        where T : Component
    {
        var rect = widget.RectOf();
        rect.SetSize(width > 0f ? width : rect.Size.X, height > 0f ? height : rect.Size.Y);
        var element = widget.SceneObject.GetOrAddComponent<LayoutElement>();
        if (width > 0f)
            element.PreferredWidth = width;
        if (height > 0f)
            element.PreferredHeight = height;
        return widget;
    }

    /// <summary>Takes its share of the room that is left in its row or column.</summary>
    public static T Growing<T>(this T widget, float share = 1f)
        where T : Component
    {
        var element = widget.SceneObject.GetOrAddComponent<LayoutElement>();
        (element.FlexibleWidth, element.FlexibleHeight) = (share, share);
        return widget;
    }

    /// <summary>By a point of the parent (0..1, from the lower left) and the same point of its own; x and y lead away from it.</summary>
    public static T At<T>(this T widget, float pointX, float pointY, float x = 0f, float y = 0f)
        where T : Component
    {
        var rect = widget.RectOf();
        rect.Pin(new(pointX, pointY), new(x, y), rect.Size);
        return widget;
    }

    /// <summary>Covers the parent but for these margins.</summary>
    public static T Filling<T>(this T widget, float left = 0f, float bottom = 0f, float right = 0f, float top = 0f)
        where T : Component
    {
        widget.RectOf().Stretch(left, bottom, right, top);
        return widget;
    }

    public static T FillingAll<T>(this T widget, float margin)
        where T : Component => widget.Filling(margin, margin, margin, margin);

    /// <summary>Its object's name, by which scripts find it.</summary>
    public static T Named<T>(this T widget, string name)
        where T : Component
    {
        widget.Name = name;
        return widget;
    }

    public static T Hidden<T>(this T widget)
        where T : Component
    {
        widget.SceneObject.SetActive(false);
        return widget;
    }

    /// <summary>The content's way to wire a click: survives the removal of listeners and follows copies.</summary>
    public static Button Calls(this Button button, Component target, string method)
    {
        button.OnClick.Wire(target, method);
        return button;
    }

    /// <summary>Wires Enter in a field, as the button below it.</summary>
    public static InputField Submits(this InputField field, Component target, string method)
    {
        field.OnSubmitted.Wire(target, method);
        return field;
    }

    /// <summary>Escape and the gamepad click it, too.</summary>
    public static Button AsBack(this Button button)
    {
        button.IsBack = true;
        return button;
    }

    /// <summary>So do Enter and the gamepad while nothing else is chosen.</summary>
    public static Button AsMain(this Button button)
    {
        button.IsMain = true;
        return button;
    }

    public static Button Calls(this Button button, Action action)
    {
        button.OnClick.AddListener(action);
        return button;
    }

    public static RectTransform RectOf(this Component widget) => (RectTransform)widget.Transform;
}
