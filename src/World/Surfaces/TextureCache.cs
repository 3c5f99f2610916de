using System.Collections.Concurrent;

namespace ZarnWorld;

/// <summary>Textures that are painted by code, each once, when first needed. Background threads may request them ahead of time.</summary>
static class TextureCache
{
    static readonly ConcurrentDictionary<string, Lazy<PictureTexture>> Textures = [];

    public static PictureTexture Get(string name, Func<PictureTexture> paint)
    {
        while (true)
        {
            var made = Textures.GetOrAdd(name, static (_, paint) => new(paint), paint);
            if (!made.Value.IsDestroyed)
                return made.Value;
            Textures.TryRemove(new(name, made));
        }
    }
}
