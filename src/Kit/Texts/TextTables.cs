namespace ZarnKit;

/// <summary>
/// The text tables, one file for each language. The English one holds only terms whose text differs from the term itself.
/// </summary>
public static class TextTables
{
    const string Folder = "Localization/";

    public static void Register(AssetStore assets)
    {
        foreach (var language in Language.All)
            assets.Register(Folder + language.Name, () => Read(language.Name));
    }

    public static TextTable? Of(string language) => Game.Current.Assets.Load<TextTable>(Folder + language);

    static TextTable Read(string language)
    {
        using var file = typeof(TextTables).Assembly.GetManifestResourceStream($"Texts/{language}.txt")!;
        using var reader = new StreamReader(file);
        return TextTable.Parse(reader.ReadToEnd());
    }
}
