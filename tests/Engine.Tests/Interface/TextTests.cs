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
        int Quads()
        {
            panel.Frames();
            return panel.State.Picture.Vertices.Length / 4;
        }

        Assert.Equal(7, Quads());
        label.VisibleCharacters = 3;
        Assert.Equal(3, Quads());
        label.VisibleCharacters = 0;
        Assert.Equal(0, Quads());
    }
}
