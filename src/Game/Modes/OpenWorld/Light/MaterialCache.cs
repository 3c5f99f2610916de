namespace ZarnStudios;

/// <summary>Caches materials by address. Each is loaded once and shared.</summary>
public static class MaterialCache
{
    static readonly Dictionary<string, AssetRequest<Material>> cache = [];

    /// <summary>Returns null if there's no such material; the next call tries again.</summary>
    public static async Task<Material?> Load(string key)
    {
        if (cache.TryGetValue(key, out var held) && held.Asset is { IsDestroyed: false } material)
            return material;
        var request = Game.Current.Assets.LoadAsync<Material>(key);
        if (await request.Task is { } loaded)
        {
            cache[key] = request;
            return loaded;
        }
        Log.Warning($"[MaterialCache] Addressable materyal bulunamadı veya yüklenemedi: '{key}'");
        request.Release();
        return null;
    }

    public static void Release(string key)
    {
        if (cache.Remove(key, out var held))
            held.Release();
    }
}
