using System.Reflection;

namespace ZarnContent;

/// <summary>Photographs of the game modes, races, and parking levels, by file name. They were taken in the game itself.</summary>
static class PhotographFiles
{
    const string Folder = "Photographs/";
    const string Ending = ".jpg";

    public static void Register(AssetStore assets)
    {
        var files = Assembly.GetExecutingAssembly();
        foreach (var file in files.GetManifestResourceNames())
            if (file.StartsWith(Folder, StringComparison.Ordinal))
                assets.Register(file[..^Ending.Length], () => new Photograph(() => files.GetManifestResourceStream(file)!));
    }
}
