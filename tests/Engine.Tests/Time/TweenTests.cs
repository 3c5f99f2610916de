using System.Numerics;

namespace EngineTests;

public class TweenTests
{
    [Fact]
    public void A_tween_leads_from_the_current_value_to_its_target()
    {
        using var test = new TestGame();
        var box = new SceneObject("Box").Transform;
        var notes = new List<string>();
        var move = Tween.Move(box, new(10, 0, 0), 1f).Ease(Easings.Linear).Delay(0.5f).OnComplete(() => notes.Add("moved"));
        Tween.Scale(box, Vector3.One * 3f, 0.5f).After(move).OnComplete(() => notes.Add("scaled"));
        box.Position = new(5, 0, 0); // The tween reads its start only after the delay.

        test.Seconds(1f);
        Assert.Equal(7.5f, box.Position.X, 1);
        test.Seconds(0.6f);
        Assert.Equal(["moved"], notes);
        test.Seconds(0.5f);
        Assert.Equal(["moved", "scaled"], notes);
        Assert.Equal((new Vector3(10, 0, 0), Vector3.One * 3f, 0), (box.Position, box.LocalScale, Tween.PlayingCount));

        box.Position = Vector3.Zero;
        move.Restart();
        test.Seconds(1f);
        Assert.Equal(5f, box.Position.X, 1);
        Assert.Equal(1, Tween.Stop(box));
        test.Seconds(1f);
        Assert.Equal(5f, box.Position.X, 1);
        Assert.Equal(2, notes.Count);
    }

    [Fact]
    public void Loops_reverse_and_end_correctly_even_if_the_target_is_destroyed()
    {
        using var test = new TestGame();
        var value = 0f;
        Tween.Value(2f, v => value = v, 4f, 1f).Ease(Easings.Linear).Loop(2, backAndForth: true).Unscaled();
        Time.Scale = 0f;
        test.Seconds(1.5f);
        Assert.Equal(3f, value, 1);
        test.Seconds(0.6f);
        Assert.Equal(2f, value);
        Time.Scale = 1f;

        var box = new SceneObject("Box");
        Tween.Move(box.Transform, Vector3.One, 1f).Loop(-1);
        EngineObject.Destroy(box);
        test.Frames(2);
        Assert.Equal(0, Tween.PlayingCount);
    }
}
