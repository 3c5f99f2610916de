using System.Reflection;

namespace ZarnEngine;

/// <summary>Font files of the build. They come from a font package whose assembly is embedded as a whole.</summary>
static class FontFiles
{
    /// <summary>Reads a TrueType file by its name, such as "Inter-Bold.ttf".</summary>
    public static byte[] Read(string name)
    {
        using var package = typeof(FontFiles).Assembly.GetManifestResourceStream("InterFont")!;
        var bytes = new byte[package.Length];
        package.ReadExactly(bytes);
        using var reader = new BinaryReader(Assembly.Load(bytes).GetManifestResourceStream("!AvaloniaResources")!);

        // The resource begins with an index (its size, version, count; path, offset and size of each file), then come the files.
        var start = reader.ReadInt32() + sizeof(int);
        reader.ReadInt32();
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var path = reader.ReadString();
            var (offset, size) = (reader.ReadInt32(), reader.ReadInt32());
            if (!path.EndsWith("/" + name, StringComparison.Ordinal))
                continue;
            reader.BaseStream.Position = start + offset;
            return reader.ReadBytes(size);
        }
        throw new FileNotFoundException($"The font package has no {name}.");
    }
}
