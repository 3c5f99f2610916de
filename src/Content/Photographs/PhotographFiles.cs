using System.Reflection;

namespace ZarnContent;

/// <summary>The pictures that pages show of modes, races and levels, each by its file's name. The game takes them itself.</summary>
static class PhotographFiles
{
    const string Folder = "Photographs/",
        Ending = ".jpg";

    public static void Register(AssetStore assets)
    {
        var files = Assembly.GetExecutingAssembly();
        foreach (var file in files.GetManifestResourceNames())
            if (file.StartsWith(Folder, StringComparison.Ordinal))
                assets.Register(file[..^Ending.Length], () => new Photograph(() => files.GetManifestResourceStream(file)!));
    }
}
