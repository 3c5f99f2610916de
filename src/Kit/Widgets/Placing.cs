using System.Numerics;

namespace ZarnKit;

/// <summary>
/// Positions a widget. Chain these methods to the call that creates it. Rows and columns position their children themselves, and only
/// respect <see cref="Sized{T}"/> and <see cref="Growing{T}"/>.
/// </summary>
public static class Placing
{
    /// <summary>Sets the widget's own size, which rows and columns respect. 0 leaves a dimension unchanged.</summary>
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

    /// <summary>Takes up a share of the remaining space in the row or column.</summary>
    public static T Growing<T>(this T widget, float share = 1f)
        where T : Component
    {
        var element = widget.SceneObject.GetOrAddComponent<LayoutElement>();
        element.FlexibleWidth = share;
        element.FlexibleHeight = share;
        return widget;
    }

    /// <summary>
    /// Pins a point of the parent (0 to 1, from the lower left) to the same point of the widget. The widget is moved by x and y from there.
    /// </summary>
    public static T At<T>(this T widget, float pointX, float pointY, float x = 0f, float y = 0f)
        where T : Component
    {
        var rect = widget.RectOf();
        rect.Pin(new(pointX, pointY), new(x, y), rect.Size);
        return widget;
    }

    /// <summary>Covers the parent except for these margins.</summary>
    public static T Filling<T>(this T widget, float left = 0f, float bottom = 0f, float right = 0f, float top = 0f)
        where T : Component
    {
        widget.RectOf().Stretch(left, bottom, right, top);
        return widget;
    }

    public static T FillingAll<T>(this T widget, float margin)
        where T : Component => widget.Filling(margin, margin, margin, margin);

    /// <summary>Sets the name of the object, by which scripts find it.</summary>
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

    /// <summary>
    /// Connects a click in a template. Unlike listeners, this survives <c>RemoveAllListeners</c>, and copies of the template keep it.
    /// </summary>
    public static Button Calls(this Button button, Component target, string method)
    {
        button.OnClick.Wire(target, method);
        return button;
    }

    /// <summary>Connects Enter in a field, usually to the same method as the button below it.</summary>
    public static InputField Submits(this InputField field, Component target, string method)
    {
        field.OnSubmitted.Wire(target, method);
        return field;
    }

    /// <summary>Escape and the gamepad's east button ("B" on many gamepads) click this button, too.</summary>
    public static Button AsBack(this Button button)
    {
        button.IsBack = true;
        return button;
    }

    /// <summary>
    /// Enter and the gamepad's south button ("A" on many gamepads) click this button, too, while no other widget is focused.
    /// </summary>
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
