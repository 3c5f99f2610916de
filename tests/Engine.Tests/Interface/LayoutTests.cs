using System.Numerics;

namespace EngineTests.Interface;

public class LayoutTests
{
    [Fact]
    public void Rectangles_are_transforms_in_window_coordinates()
    {
        using var panel = new Panel();
        var frame = panel.Rect("Frame", 960, 540, 400, 200);
        var corner = (RectTransform)SceneObject.NewRect("Corner", frame).Transform;
        corner.AnchorMin = corner.AnchorMax = corner.Pivot = Vector2.One;
        corner.AnchoredPosition = new(-10, -20);
        corner.SizeDelta = new(50, 50);
        panel.Frames();

        Assert.Equal(new Vector3(480, 270, 0), frame.Position);
        Assert.Equal(new Vector3(190, 80, 0), corner.LocalPosition);
        Assert.Equal(new Vector3(575, 310, 0), corner.Position);

        corner.Position = new(480, 270, 0);
        Assert.Equal(new Vector2(-200, -100), corner.AnchoredPosition);
        frame.SizeDelta = new(600, 200); // The anchor moves with the edge, and takes the child along.
        Assert.Equal(new Vector3(530, 270, 0), corner.Position);
        frame.LocalRotation = Rotations.FromEuler(0, 0, 90);
        Assert.Equal(480f, corner.Position.X, 3);
        Assert.Equal(320f, corner.Position.Y, 3);

        Tween.MoveLocal(frame, new(-960, 0, 0), 0.5f);
        panel.Seconds(0.6f);
        Assert.Equal(0f, frame.AnchoredPosition.X, 2);
    }

    [Theory]
    [InlineData(1920, 1080, 1f, 1920, 1080)]
    [InlineData(1280, 720, 0.6667f, 1920, 1080)]
    [InlineData(2560, 1080, 1f, 2560, 1080)]
    [InlineData(960, 1000, 0.5f, 1920, 2000)]
    public void The_canvas_fills_any_window(int width, int height, float scale, float canvasWidth, float canvasHeight)
    {
        using var panel = new Panel();
        panel.Game.Drawing.Width = width;
        panel.Game.Drawing.Height = height;
        panel.Frames();

        Assert.Equal(scale, panel.Canvas.ScaleFactor, 3);
        var size = ((RectTransform)panel.Canvas.Transform).Size;
        Assert.Equal(canvasWidth, size.X, 1f);
        Assert.Equal(canvasHeight, size.Y, 1f);
    }

    [Fact]
    public void A_row_grants_preferred_sizes_and_then_shares_the_rest()
    {
        using var panel = new Panel();
        var row = panel.Rect("Row", 500, 500, 500, 60);
        row.SceneObject.AddComponent<HorizontalLayout>(l => (l.Spacing, l.Padding) = (10, new(20, 5, 20, 5)));
        var icon = panel.Rect("Icon", 0, 0, 50, 50, row);
        var name = panel.Rect("Name", 0, 0, 10, 10, row);
        var element = name.SceneObject.AddComponent<LayoutElement>(e => (e.MinWidth, e.PreferredWidth, e.FlexibleWidth) = (60, 100, 1));
        var hidden = panel.Rect("Hidden", 0, 0, 80, 50, row);
        hidden.SceneObject.SetActive(false);
        panel.Frames();

        Assert.Equal((50f, 50f), (icon.Size.X, icon.Size.Y));
        Assert.Equal(400f, name.Size.X);
        Assert.Equal(-250f + 20 + 50 + 10 + 200, name.LocalPosition.X);

        hidden.SceneObject.SetActive(true);
        panel.Frames();
        Assert.Equal(310f, name.Size.X);

        row.SizeDelta = new(260, 60); // Too little room: only elements with a minimum width shrink.
        panel.Frames();
        Assert.Equal((50f, 70f, 80f), (icon.Size.X, name.Size.X, hidden.Size.X));

        element.IsIgnored = true;
        panel.Frames();
        Assert.Equal(-130f + 20 + 50 + 10 + 40, hidden.LocalPosition.X);
    }

    [Fact]
    public void A_long_name_shrinks_instead_of_pushing_its_neighbor_out_of_the_row()
    {
        using var panel = new Panel();
        var row = panel.Rect("Row", 500, 500, 300, 60);
        row.SceneObject.AddComponent<HorizontalLayout>();
        var name = panel.Rect("Name", 0, 0, 10, 40, row).SceneObject.AddComponent<TextLabel>();
        (name.Text, name.FontSize, name.MinFontSize, name.Wraps) = (new string('W', 20), 30, 10, false);
        var button = panel.Rect("Button", 0, 0, 50, 50, row);
        panel.Frames();

        Assert.Equal(250f, name.Rect.Size.X, 1f);
        Assert.Equal(125f, button.LocalPosition.X, 1f);
    }

    [Fact]
    public void A_bubble_grows_with_its_text_and_its_list_with_the_bubble()
    {
        using var panel = new Panel();
        var list = panel.Rect("List", 500, 500, 300, 10);
        list.SceneObject.AddComponent<VerticalLayout>(l => l.Spacing = 8);
        list.SceneObject.AddComponent<ContentFitter>();
        var bubble = panel.Rect("Bubble", 0, 0, 0, 0, list);
        bubble.SceneObject.AddComponent<VerticalLayout>(l => l.Padding = new(10));
        var text = panel.Rect("Text", 0, 0, 0, 0, bubble).SceneObject.AddComponent<TextLabel>(t => (t.Text, t.FontSize) = ("Hi", 20));
        panel.Rect("Line", 0, 0, 0, 30, list);
        panel.Frames();
        var oneLine = list.Size.Y;
        Assert.Equal(text.PreferredSize.Y + 20 + 8 + 30, oneLine, 2);

        text.Text = "Hi, shall we race to the harbour and back again before the sun goes down?";
        panel.Frames();
        Assert.Equal(280f, text.Rect.Size.X);
        Assert.Equal(oneLine + 2 * text.PreferredSize.Y / 3, list.Size.Y, 2);
    }

    [Fact]
    public void A_grid_breaks_into_rows()
    {
        using var panel = new Panel();
        var grid = panel.Rect("Grid", 500, 500, 330, 400);
        grid.SceneObject.AddComponent<GridLayout>(g => (g.CellSize, g.Spacing) = (new(100, 50), new(10, 20)));
        var cells = Enumerable.Range(0, 5).Select(i => panel.Rect($"Cell {i}", 0, 0, 1, 1, grid)).ToArray();
        panel.Frames();

        Assert.Equal(new Vector3(-115, 175, 0), cells[0].LocalPosition);
        Assert.Equal(new Vector3(105, 175, 0), cells[2].LocalPosition);
        Assert.Equal(new Vector3(-5, 105, 0), cells[4].LocalPosition);
    }

    [Fact]
    public void An_unchanged_interface_allocates_nothing_and_is_not_redrawn()
    {
        using var panel = new Panel();
        var column = panel.Rect("Column", 500, 500, 300, 800);
        column.SceneObject.AddComponent<VerticalLayout>();
        for (var i = 0; i < 50; i++)
            panel
                .Rect("Text", 0, 0, 10, 10, panel.Button($"Button {i}", 0, 0, parent: column))
                .SceneObject.AddComponent<TextLabel>(t => t.Text = $"Line {i}");
        panel.Frames(60);

        var bytes = Allocations.Of(() =>
        {
            panel.Game.Frame(1f / 60f);
            _ = panel.State.Picture;
        });
        Assert.Equal(0, bytes);

        var version = panel.State.Picture.Version;
        panel.Frames(10);
        Assert.Equal(version, panel.State.Picture.Version);
    }

    [Fact]
    public void Nested_opacities_multiply_and_masks_cut()
    {
        using var panel = new Panel();
        var outer = panel.Rect("Outer", 200, 200, 200, 200);
        outer.SceneObject.AddComponent<CanvasGroup>(g => g.Opacity = 0.5f);
        outer.SceneObject.AddComponent<Mask>();
        var inner = panel.Rect("Inner", 200, 200, 400, 400, outer);
        inner.SceneObject.AddComponent<CanvasGroup>(g => g.Opacity = 0.5f);
        inner.SceneObject.AddComponent<Image>(i => i.Color = Color.Red with { A = 0.8f });
        panel.Frames();

        var picture = panel.State.Picture;
        Assert.Equal(1, picture.Batches.Length);
        Assert.Equal(new PixelRectangle(50, 540 - 150, 100, 100), picture.Batches[0].Clip);
        Assert.Equal((255, 0, 0, 51), (picture.Vertices[0].R, picture.Vertices[0].G, picture.Vertices[0].B, picture.Vertices[0].A));
    }
}
