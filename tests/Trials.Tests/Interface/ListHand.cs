using System.Numerics;

namespace TrialsTests;

/// <summary>Scrolls a list with one kind of device.</summary>
sealed class ListHand
{
    readonly SceneGame play;
    readonly ScrollView list;
    readonly string device;
    readonly float frameSeconds;
    readonly Gamepad gamepad;

    public ListHand(SceneGame play, ScrollView list, string device, float frameSeconds)
    {
        (this.play, this.list, this.device, this.frameSeconds) = (play, list, device, frameSeconds);
        gamepad = Input.Connect("Gamepad");
        play.Game.Interface.Focused = list.GetComponentInChildren<Selectable>();
    }

    InputState Input => play.Game.Input;

    public void Resize((int Width, int Height) size)
    {
        (play.Game.Drawing.Width, play.Game.Drawing.Height) = size;
        play.Frames(2, frameSeconds);
    }

    /// <summary>Whether the entry is in view.</summary>
    public bool Sees(string entry) =>
        list.Content!.GetComponentsInChildren<TextLabel>()
            .Any(label => label.Text == entry && play.Game.Interface.CanReach(label.Transform.Parent!.SceneObject));

    public void Scroll(bool down)
    {
        switch (device)
        {
            case "mouse":
                Input.MovePointer(PointAt(down ? 0.1f : 0.9f));
                Set(isDown => Input.Set(MouseButton.Left, isDown), () => Input.MovePointer(PointAt(down ? 0.9f : 0.1f)));
                break;
            case "wheel":
                Input.MovePointer(PointAt(0.5f));
                Input.TurnWheel(down ? -3f : 3f);
                break;
            case "keys":
                Set(isDown => Input.Set(down ? Key.DownArrow : Key.UpArrow, isDown));
                break;
            case "gamepad":
                Set(isDown => gamepad.Set(down ? GamepadControl.DpadDown : GamepadControl.DpadUp, isDown ? 1f : 0f));
                break;
        }
        play.Frames(2, frameSeconds);
    }

    /// <summary>Presses and releases a control.</summary>
    void Set(Action<bool> set, Action? meanwhile = null)
    {
        play.Frames(1, frameSeconds);
        set(true);
        play.Frames(1, frameSeconds);
        meanwhile?.Invoke();
        play.Frames(2, frameSeconds);
        set(false);
    }

    /// <summary>Returns a point of the list, from 0 at its lower end to 1 at its upper end.</summary>
    Vector2 PointAt(float height)
    {
        var view = (RectTransform)list.Transform;
        var point = view.TransformPoint(
            new(Vector2.Lerp(view.LocalMin, view.LocalMax, 0.5f) with { Y = float.Lerp(view.LocalMin.Y, view.LocalMax.Y, height) }, 0f)
        );
        return new(point.X, point.Y);
    }
}
