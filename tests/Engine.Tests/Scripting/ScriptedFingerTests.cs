using System.Numerics;
using EngineTests.Interface;

namespace EngineTests;

public class ScriptedFingerTests
{
    /// <summary>Runs <c>choose "widget" touch</c>. Returns why it failed, or null.</summary>
    static string? Choose(Panel panel, string widget)
    {
        var player = new ScriptPlayer(panel.Game, $"wait 0.05\nchoose \"{widget}\" touch\nwait 0.05");
        for (var frame = 0; !player.IsDone; frame++)
        {
            Assert.True(frame < 10_000, "The script never ends.");
            player.BeforeFrame();
            panel.Frames();
        }
        return player.Failure;
    }

    [Fact]
    public void A_finger_drags_the_list_until_the_widget_is_in_sight()
    {
        using var panel = new Panel();
        var view = panel.Rect("View", 500, 300, 300, 400);
        view.SceneObject.AddComponent<Image>();
        view.SceneObject.AddComponent<Mask>();
        var content = panel.Rect("Content", 0, 0, 300, 3000, view);
        content.Pin(new(0f, 1f), default, new(300f, 3000f));
        var list = view.SceneObject.AddComponent<ScrollView>(s => s.Content = content);
        var chosen = new List<string>();
        for (var i = 0; i < 30; i++)
        {
            var name = $"Row {i}";
            panel.Button(name, 150, 2950 - 100 * i, 260, 80, content).OnClick.AddListener(() => chosen.Add(name));
        }

        foreach (var row in (string[])["Row 29", "Row 0", "Row 14", "Row 14"])
            Assert.Null(Choose(panel, row));
        Assert.Equal(["Row 29", "Row 0", "Row 14", "Row 14"], chosen);
        Assert.InRange(list.Offset.Y, 1000f, 1600f);
    }

    [Theory]
    [InlineData("Covered", "Canvas/Cover covers it")]
    [InlineData("Tiny", "\"Tiny\" is too small for a finger")]
    [InlineData("Outside", "it lies outside the window")]
    public void A_finger_presses_only_what_a_player_can_reach(string widget, string reason)
    {
        using var panel = new Panel();
        panel.Button("Covered", 300, 300);
        panel.Rect("Cover", 300, 300, 200, 200).SceneObject.AddComponent<Image>();
        panel.Button("Tiny", 700, 300, 100, 20);
        panel.Button("Outside", 5000, 300);
        Assert.Contains(reason, Choose(panel, widget), StringComparison.Ordinal);
    }
}
