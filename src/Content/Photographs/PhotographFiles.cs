using System.Reflection;

namespace ZarnContent;

/// <summary>The photographs of modes, races and levels, by file name. The game takes them itself.</summary>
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
