namespace TrialsTests;

public class ListTests
{
    /// <summary>Texts of the rows, from top to bottom.</summary>
    static List<string> Read(string list) =>
        [
            .. SceneObject
                .Find(list)!
                .GetComponentInChildren<ScrollView>()!
                .Content!.GetComponentsInChildren<TextLabel>()
                .Select(l => l.Text),
        ];

    static string[] Entries(int from, int count) => [.. Enumerable.Range(from, count).Select(i => $"Entry {i}")];

    [Fact]
    public void The_mouse_wheel_scrolls_a_recycled_list_to_its_end_and_back()
    {
        using var play = new SceneGame("lists");
        var scroll = SceneObject.Find("Down")!.GetComponentInChildren<ScrollView>()!;
        play.Game.Input.MovePointer(new(300f, 400f));
        // First a few rows at a time, then more rows at once than there are.
        foreach (var (notches, times, first) in ((float, int, int)[])[(-2f, 40, 37), (3f, 30, 1), (-100f, 1, 37), (100f, 1, 1)])
        {
            for (var i = 0; i < times; i++)
            {
                play.Game.Input.TurnWheel(notches);
                for (var frame = 0; frame < 8; frame++)
                {
                    play.Frame();
                    Assert.Equal(Entries((int)play.Figure("first"), 14), Read("Down"));
                }
            }
            play.Seconds(1f);
            Assert.Equal(first, play.Figure("first"));
            var position = scroll.Content!.AnchoredPosition;
            play.Seconds(1f);
            Assert.Equal((first, position), (play.Figure("first"), scroll.Content.AnchoredPosition));
        }
    }

    [Fact]
    public void A_recycled_list_scrolls_as_far_as_any_other()
    {
        using var play = new SceneGame("lists");
        play.Game.Input.MovePointer(new(300f, 400f));
        play.Game.Input.TurnWheel(-5f);
        play.Seconds(1f);
        // Five notches of 110 units end between two rows, which are 100 units apart.
        var scroll = SceneObject.Find("Down")!.GetComponentInChildren<ScrollView>()!;
        Assert.Equal(550f, (play.Figure("first") - 1) * 100f + scroll.Content!.AnchoredPosition.Y, 1f);
    }

    /// <summary>In a tall window, more rows are in view than the list has created at first.</summary>
    [Theory]
    [InlineData("mouse")]
    [InlineData("wheel")]
    [InlineData("keys")]
    [InlineData("gamepad")]
    public void Every_device_reaches_both_ends_of_a_long_list(string device)
    {
        (int, int) wide = (1280, 720);
        (int, int) half = (960, 1010);
        (int, int) upright = (560, 900);
        foreach (var frameSeconds in (float[])[1f / 60f, 0.25f])
        foreach (var (opened, resized) in (((int, int), (int, int))[])[(wide, wide), (half, half), (upright, wide), (wide, upright)])
        {
            using var play = new SceneGame("lists");
            var hand = new ListHand(play, SceneObject.Find("Down")!.GetComponentInChildren<ScrollView>()!, device, frameSeconds);
            hand.Resize(opened);
            hand.Scroll(down: true);
            hand.Resize(resized);
            foreach (var (isDown, last) in ((bool, string)[])[(true, "Entry 50"), (false, "Entry 1")])
            {
                for (var i = 0; i < 80 && !hand.Sees(last); i++)
                    hand.Scroll(isDown);
                Assert.True(hand.Sees(last), $"{last} can't be reached, opened at {opened}, then {resized}, {frameSeconds} s per frame");
            }
        }
    }

    [Fact]
    public void A_full_list_drops_its_oldest_entry_for_a_new_one()
    {
        using var play = new SceneGame("lists");
        for (var i = 0; i < 7; i++)
            play.Click("Add an entry");
        Assert.Equal(Entries(3, 5), Read("Growing"));
    }
}
