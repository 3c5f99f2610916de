using System.Collections;
using System.Numerics;

namespace ZarnEngine;

/// <summary>A finger that presses widgets like a player with a touch screen: it drags lists until the widget is in sight, then taps it.</summary>
sealed class ScriptedFinger(Game game)
{
    /// <summary>Differs from the numbers of the fingers that a script holds on the screen meanwhile.</summary>
    const int Number = 100;

    const int DragFrames = 12;

    /// <summary>Frames that the finger rests before it leaves a list, so that the list doesn't glide on.</summary>
    const int RestFrames = 40;

    const int TapFrames = 3;

    /// <summary>
    /// Distance from a widget's center, in pixels on a window 720 pixels high, at which a finger must still press the same widget.
    /// </summary>
    const float Accuracy = 10f;

    /// <summary>Shortest drag, in pixels on a window 720 pixels high. It must be long enough to count as one.</summary>
    const float MinDrag = 16f;

    static float PixelScale => MathF.Max(Screen.Height / 720f, 1f);

    /// <summary>Taps a widget. Fails if a player couldn't.</summary>
    public IEnumerator Tap(string widget)
    {
        (Vector2 Start, Vector2 Movement)? last = null;
        Vector2 point;
        while (!FindPoint(widget, out point, out var reason))
        {
            // The same drag again would change nothing: the list is at its end.
            if (FindDrag(widget) is not { } drag || drag == last)
                throw new ScriptFailure(reason);
            last = drag;
            var end = Vector2.Clamp(drag.Start + drag.Movement, Vector2.One, new Vector2(Screen.Width, Screen.Height) - Vector2.One);
            for (var i = 0; i < DragFrames + RestFrames; i++)
            {
                Touch(Vector2.Lerp(drag.Start, end, MathF.Min((float)i / DragFrames, 1f)));
                yield return null;
            }
            Lift(end);
            yield return null;
        }
        for (var i = 0; i < TapFrames; i++)
        {
            Touch(point);
            yield return null;
        }
        Lift(point);
        yield return null;
    }

    void Touch(Vector2 position) => game.Input.SetFinger(Number, position, isDown: true);

    void Lift(Vector2 position) => game.Input.SetFinger(Number, position, isDown: false);

    /// <summary>Finds the point to tap. Returns false if the widget is out of reach or too small.</summary>
    bool FindPoint(string widget, out Vector2 point, out string reason)
    {
        if (game.Interface.FindClickPoint(widget, out reason) is null)
        {
            point = default;
            return false;
        }
        foreach (var rect in InterfaceState.FindAll(widget))
        {
            if (Reach.Of(game.Interface, rect.SceneObject, out var center, out _) != Obstacle.None)
                continue;
            // Other buttons may lie on the widget, even in its middle.
            foreach (var aside in (ReadOnlySpan<float>)[0f, -0.2f, 0.2f, -0.4f, 0.4f])
            {
                var offset = rect.TransformVector(new(aside * rect.Size.X, 0f, 0f));
                point = center + new Vector2(offset.X, offset.Y);
                if (HasRoomAround(point, game.Interface.PressableAt(center)))
                    return true;
            }
        }
        point = default;
        reason = $"\"{widget}\" is too small for a finger";
        return false;
    }

    /// <summary>Returns whether a finger that misses this point by a little still presses the same object.</summary>
    bool HasRoomAround(Vector2 point, SceneObject? pressed)
    {
        foreach (var direction in (ReadOnlySpan<Vector2>)[Vector2.Zero, Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY])
            if (!ReferenceEquals(game.Interface.PressableAt(point + Accuracy * PixelScale * direction), pressed))
                return false;
        return true;
    }

    /// <summary>Returns a drag that moves the widget to the middle of its list, or null if it's in no list or already there.</summary>
    (Vector2 Start, Vector2 Movement)? FindDrag(string widget)
    {
        foreach (var rect in InterfaceState.FindAll(widget))
            for (
                var list = ScrollView.Around(rect);
                list is not null;
                list = list.Transform.Parent is { } above ? ScrollView.Around(above) : null
            )
                // A list within another one may itself be out of sight. Then the outer one has to move first.
                if (
                    rect.SceneObject.ActiveInHierarchy
                    && Reach.Of(game.Interface, list.SceneObject, out var middle, out _) == Obstacle.None
                    && MovementTo(middle, rect, list) is { } movement
                )
                    return (middle, movement);
        return null;
    }

    static Vector2? MovementTo(Vector2 middle, RectTransform widget, ScrollView list)
    {
        var center = widget.TransformPoint(new((widget.LocalMin + widget.LocalMax) * 0.5f, 0f));
        var movement = new Vector2(list.Horizontal ? middle.X - center.X : 0f, list.Vertical ? middle.Y - center.Y : 0f);
        return movement.Length() < MinDrag * PixelScale ? null : movement;
    }
}
