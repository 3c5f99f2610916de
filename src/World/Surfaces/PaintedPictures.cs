using System.Collections.Concurrent;

namespace ZarnWorld;

/// <summary>Pictures that are painted by code when first asked for, each once. Threads in the background may ask, so that a scene finds
/// them ready.</summary>
static class PaintedPictures
{
    static readonly ConcurrentDictionary<string, Lazy<PictureTexture>> Made = [];

    public static PictureTexture Get(string name, Func<PictureTexture> paint)
    {
        while (true)
        {
            var made = Made.GetOrAdd(name, static (_, paint) => new(paint), paint);
            if (!made.Value.IsDestroyed)
                return made.Value;
            Made.TryRemove(new(name, made));
        }
    }
}
