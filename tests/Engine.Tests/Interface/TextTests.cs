using System.Numerics;

namespace EngineTests.Interface;

public class TextTests
{
    static TextLabel Label(Panel panel, string text, float width = 400f) =>
        panel.Rect("Label", 500, 500, width, 200).SceneObject.AddComponent<TextLabel>(t => (t.Text, t.FontSize) = (text, 40f));

    [Theory]
    [InlineData("Go", 2)]
    [InlineData("<b>Go</b> <i>now</i>", 6)]
    [InlineData("<color=#FF0000>3</color>, <COLOR=orange>2</COLOR>", 4)]
    [InlineData("a < b > c <unknown>", 19)]
    [InlineData("Çığ, Şöför, İĞÜ: 5 €", 20)]
    public void Markup_is_not_shown_as_text(string text, int letters)
    {
        using var panel = new Panel();
        Assert.Equal(letters, Label(panel, text).CharacterCount);
    }

    [Fact]
    public void Accented_letters_are_in_the_font()
    {
        using var panel = new Panel();
        var question = Label(panel, "??????????").PreferredSize.X;
        foreach (var letter in "ğĞıİşŞçÇöÖüÜãÃõÕáéíóúâêôàñß€")
            Assert.NotEqual(question, Label(panel, new string(letter, 10)).PreferredSize.X);
    }

    [Fact]
    public void The_preferred_size_is_available_at_once()
    {
        using var panel = new Panel();
        var label = Label(panel, "Race");
        var (width, height) = (label.PreferredSize.X, label.PreferredSize.Y);
        Assert.InRange(width, 80f, 110f);

        label.Text = "Race Race Race Race Race Race";
        Assert.Equal(2 * height, label.PreferredSize.Y, 2); // Wrapped at the label's width.
        label.Wraps = false;
        Assert.Equal(height, label.PreferredSize.Y, 2);
        label.Text = "Race\nRace";
        Assert.Equal(new Vector2(width, 2 * height), label.PreferredSize);
        label.IsBold = true;
        Assert.True(label.PreferredSize.X > width);
    }

    [Fact]
    public void Only_the_visible_letters_are_drawn()
    {
        using var panel = new Panel();
        var label = Label(panel, "Drive on");
        int Shown()
        {
            panel.Frames();
            return Quads(panel).Count();
        }

        Assert.Equal(7, Shown());
        label.VisibleCharacters = 3;
        Assert.Equal(3, Shown());
        label.VisibleCharacters = 0;
        Assert.Equal(0, Shown());
    }

    [Theory]
    [InlineData("nnnn nnnn nnnn nn", new[] { 8, 6 })]
    [InlineData("nnnn nnnnnnnn nn", new[] { 12, 2 })] // Otherwise, the lower line would be the longer one.
    [InlineData("nnnn nnnn nnnn\nnn", new[] { 12, 2 })]
    [InlineData("nnnn nnnnnnnn 12", new[] { 4, 10 })] // A number stays with its word.
    public void A_last_line_gets_a_second_word_if_there_is_room(string text, int[] letters)
    {
        using var panel = new Panel();
        Label(panel, text, width: 350f);
        panel.Frames();
        Assert.Equal(letters, Quads(panel).GroupBy(static quad => quad.Max.Y).Select(static line => line.Count()));
    }

    [Fact]
    public void Text_that_is_too_long_for_its_line_ends_in_an_ellipsis()
    {
        using var panel = new Panel();
        var label = Label(panel, "nnnn", width: 200f);
        label.Wraps = false;
        label.Truncates = true;
        panel.Frames();
        Assert.Equal(4, Quads(panel).Count());

        label.Text = "nnnnnnnnnnnnnnnnnnnn";
        panel.Frames();
        var quads = Quads(panel).ToList();
        Assert.InRange(quads.Count, 5, 10);
        Assert.InRange(quads[^1].Max.X - quads[0].Min.X, 80f, 100f); // In pixels, of which there are half as many.
        Assert.True(quads[^1].Max.Y - quads[^1].Min.Y < quads[0].Max.Y - quads[0].Min.Y);
    }

    /// <summary>Returns the corners of each letter's rectangle, in pixels.</summary>
    static IEnumerable<(Vector2 Min, Vector2 Max)> Quads(Panel panel) =>
        panel
            .State.Picture.Vertices.ToArray()
            .Select(static vertex => new Vector2(vertex.X, vertex.Y))
            .Chunk(4)
            .Select(static corners => (corners.Aggregate(Vector2.Min), corners.Aggregate(Vector2.Max)));
}
