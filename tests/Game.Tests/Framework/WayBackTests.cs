namespace GameTests;

public class WayBackTests
{
    [Fact]
    public void Escape_and_any_gamepads_start_button_leave_the_drive_but_not_from_a_text()
    {
        using var test = new TestGame();
        var canvas = SceneObject.NewRect("Canvas").AddComponent<Canvas>().Transform;
        var button = SceneObject.NewRect("Back", canvas).AddComponent<Button>();
        button.SceneObject.AddComponent<WayBack>(w => w.Button = button);
        var field = SceneObject.NewRect("Field", canvas).AddComponent<InputField>();
        var clicks = 0;
        button.OnClick.AddListener(() => clicks++);
        var input = test.Game.Input;
        input.Connect("at rest");
        var gamepad = input.Connect("in hand");

        gamepad.Set(GamepadControl.Start, 1f);
        test.Frames(3);
        Assert.Equal(1, clicks);
        test.Game.Interface.Focused = field;
        input.Set(Key.Escape, true); // It ends the typing and nothing else.
        test.Frame();
        input.Set(Key.Escape, false);
        test.Frame();
        Assert.Equal(1, clicks);
        test.Game.Interface.Focused = null;
        input.Set(Key.Escape, true);
        test.Frame();
        Assert.Equal(2, clicks);
    }
}
