using System.Security.Cryptography;
using System.Text;

namespace Nimbo;

/// <summary>Cache of downloaded pictures. The key is a picture's URL or a player's ID. Entries never expire.</summary>
public static class CacheUtils
{
    public static string GetMd5Hash(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    public static bool IsInCache(string key) => DeviceStorage.FileExists(GetMd5Hash(key));

    public static void Save(string key, byte[] bytes) => DeviceStorage.WriteFile(GetMd5Hash(key), bytes);

    public static byte[]? Get(string key) => DeviceStorage.ReadFile(GetMd5Hash(key));

    /// <summary>Returns null if there is no picture with this key.</summary>
    public static Texture? GetTexture(string key) => Get(key) is { } bytes ? PictureTexture.Decode(bytes) : null;
}
