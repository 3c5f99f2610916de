using ZarnEngine;
using ZarnStudios;

namespace ZarnContent;

/// <summary>The player's texts, one file for each language.</summary>
static class TextTables
{
    static readonly string[] Languages = ["English", "Porteguese", "Turkish"];

    public static void Register(AssetStore assets)
    {
        foreach (var language in Languages) assets.Register("Localization/" + language, () => Read(language));
    }

    static TextTable Read(string language)
    {
        using var file = typeof(TextTables).Assembly.GetManifestResourceStream($"Texts/{language}.txt")!;
        using var reader = new StreamReader(file);
        return TextTable.Parse(reader.ReadToEnd());
    }
}
