using System.Security.Cryptography;
using System.Text;

namespace Nimbo;

/// <summary>
/// Texts that nobody should read in the data folder. They are sealed with a key of their own file, which only its
/// owner may open. A player's account hangs on these small files, so each has a twin: one that is damaged or lost
/// is made again of the other.
/// </summary>
static class ProtectedFile
{
    const string KeyFile = "Protection.key";
    const string TwinEnding = ".copy";
    const int KeySize = 32;
    const int KeyCheckSize = 4;
    const int NonceSize = 12;
    const int TagSize = 16;

    static DataFolder Folder => Game.Current.Storage;

    public static bool Exists(string relativePath) => Folder.Exists(relativePath) || Folder.Exists(relativePath + TwinEnding);

    /// <summary>Something was sealed here once.</summary>
    public static bool HasKey => Exists(KeyFile);

    /// <summary>Layout: nonce, tag, sealed text. Throws when the disk refuses; the old file is whole then.</summary>
    public static void Write(string relativePath, string text)
    {
        var plain = Encoding.UTF8.GetBytes(text);
        var content = new byte[NonceSize + TagSize + plain.Length];
        RandomNumberGenerator.Fill(content.AsSpan(0, NonceSize));
        using var cipher = new AesGcm(ReadKey() ?? MakeKey(), TagSize);
        cipher.Encrypt(content.AsSpan(0, NonceSize), plain, content.AsSpan(NonceSize + TagSize), content.AsSpan(NonceSize, TagSize));
        Folder.Write(relativePath, content);
        Folder.Write(relativePath + TwinEnding, content);
    }

    /// <summary>Null when both are missing or unreadable. A file that holds plain JSON, as older ones do, is read and sealed.</summary>
    public static string? Read(string relativePath)
    {
        var (text, isSealed) = Open(relativePath);
        var (twin, _) = Open(relativePath + TwinEnding);
        if ((text ?? twin) is not { } found)
            return null;
        if (isSealed && text == twin)
            return found;
        try
        {
            Write(relativePath, found);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{relativePath} can't be mended: {e.Message}");
        }
        return found;
    }

    public static void Delete(string relativePath)
    {
        Folder.Delete(relativePath);
        Folder.Delete(relativePath + TwinEnding);
    }

    /// <summary>It may become readable again.</summary>
    public static void KeepAside(string relativePath)
    {
        foreach (var file in (string[])[relativePath, relativePath + TwinEnding])
            if (Folder.Exists(file))
                Log.Warning($"{file} can't be read; {Folder.KeepAside(file)}.");
    }

    static (string? Text, bool IsSealed) Open(string relativePath)
    {
        try
        {
            if (Folder.Read(relativePath) is not { } content)
                return default;
            if (content.Length > 0 && content[0] == '{' && Encoding.UTF8.GetString(content) is var old && JsonPlugin.IsValidJson(old))
                return (old, false);
            if (content.Length < NonceSize + TagSize || ReadKey() is not { } key)
                return default;
            var plain = new byte[content.Length - NonceSize - TagSize];
            using var cipher = new AesGcm(key, TagSize);
            cipher.Decrypt(content.AsSpan(0, NonceSize), content.AsSpan(NonceSize + TagSize), content.AsSpan(NonceSize, TagSize), plain);
            return (Encoding.UTF8.GetString(plain), true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or CryptographicException)
        {
            Log.Warning($"{relativePath} can't be read: {e.Message}");
            return default;
        }
    }

    // ---- The key. Reading never makes one: a lost key may come back, and with it everything that it has sealed. ----

    static byte[]? ReadKey()
    {
        var (key, twin) = (OpenKey(KeyFile), OpenKey(KeyFile + TwinEnding));
        if ((key ?? twin) is not { } found)
            return null;
        if (key is not null && twin is not null)
            return found;
        try
        {
            WriteKey(found);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{KeyFile} can't be mended: {e.Message}");
        }
        return found;
    }

    /// <summary>The key and the beginning of its hash, which shows damage. One from before has no hash.</summary>
    static byte[]? OpenKey(string file)
    {
        try
        {
            return Folder.Read(file) switch
            {
                { Length: KeySize } plain => plain,
                { Length: KeySize + KeyCheckSize } content when CheckOf(content[..KeySize]).SequenceEqual(content[KeySize..]) => content[
                    ..KeySize
                ],
                _ => null,
            };
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    static byte[] CheckOf(byte[] key) => SHA256.HashData(key)[..KeyCheckSize];

    static byte[] MakeKey()
    {
        KeepAside(KeyFile);
        var made = RandomNumberGenerator.GetBytes(KeySize);
        WriteKey(made);
        return made;
    }

    static void WriteKey(byte[] key)
    {
        byte[] content = [.. key, .. CheckOf(key)];
        Folder.Write(KeyFile, content, isPrivate: true);
        Folder.Write(KeyFile + TwinEnding, content, isPrivate: true);
    }
}
