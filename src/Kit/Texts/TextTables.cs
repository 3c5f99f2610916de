
namespace ZarnKit;

/// <summary>The player's texts, one file for each language but English, whose texts are the terms.</summary>
public static class TextTables
{
    const string Folder = "Localization/";
    static readonly string[] Languages = ["Porteguese", "Turkish"];

    public static void Register(AssetStore assets)
    {
        foreach (var language in Languages) assets.Register(Folder + language, () => Read(language));
    }

    /// <summary>Some language has its own words for it.</summary>
    public static bool Have(string term) =>
        Array.Exists(Languages, language => Game.Current.Assets.Load<TextTable>(Folder + language)?.Terms.ContainsKey(term) == true);

    static TextTable Read(string language)
    {
        using var file = typeof(TextTables).Assembly.GetManifestResourceStream($"Texts/{language}.txt")!;
        using var reader = new StreamReader(file);
        return TextTable.Parse(reader.ReadToEnd());
    }
}
