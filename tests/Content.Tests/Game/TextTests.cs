using System.Text.RegularExpressions;

namespace ContentTests;

public partial class TextTests
{
    /// <summary>
    /// A term that is missing in a language is shown in English. If a text lacks a placeholder, the player doesn't see its value.
    /// </summary>
    [Fact]
    public void All_languages_have_the_same_terms_and_placeholders()
    {
        using var game = new TestGame();
        TextTables.Register(game.Game.Assets);
        var (portuguese, turkish) = (TextTables.Of("Porteguese")!.Terms, TextTables.Of("Turkish")!.Terms);
        Assert.Empty(portuguese.Keys.Except(turkish.Keys).Concat(turkish.Keys.Except(portuguese.Keys)));
        foreach (var table in Language.All.Select(language => TextTables.Of(language.Name)!.Terms))
        foreach (var (term, text) in table)
            Assert.Equal((term, PlaceholdersOf(term)), (term, PlaceholdersOf(text)));
    }

    static string PlaceholdersOf(string text) => string.Join(' ', Gaps().Matches(text).Select(gap => gap.Value).Order());

    [GeneratedRegex(@"\{\d\}")]
    private static partial Regex Gaps();
}
