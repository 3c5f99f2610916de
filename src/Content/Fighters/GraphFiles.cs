using System.Reflection;
using ZarnCharacter.Graph;

namespace ZarnContent;

/// <summary>Registers the graph files in this folder, each as an asset "Graphs/NAME".</summary>
public static class GraphFiles
{
    const string Folder = "Graphs/";
    const string Ending = ".json";

    public static void Register(AssetStore assets)
    {
        var files = Assembly.GetExecutingAssembly();
        foreach (var file in files.GetManifestResourceNames())
            if (file.StartsWith(Folder, StringComparison.Ordinal))
                assets.Register(file[..^Ending.Length], () => Read(files, file));
    }

    static Brain Read(Assembly files, string file)
    {
        using var text = new StreamReader(files.GetManifestResourceStream(file)!);
        return BrainFile.Read(text.ReadToEnd(), file);
    }
}
