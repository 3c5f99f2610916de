using System.Security.Cryptography;
using System.Text;

namespace Nimbo;

/// <summary>
/// Encrypts text files in the data folder, with a key in a file that only its owner may open. The player's account depends on these small
/// files, so each one has a copy. If one of the two is damaged or lost, it is restored from the other.
/// </summary>
static class ProtectedFile
{
    const string KeyFile = "Protection.key";
    const string CopySuffix = ".copy";
    const int KeySize = 32;
    const int KeyCheckSize = 4;
    const int NonceSize = 12;
    const int TagSize = 16;

    static DataFolder Folder => Game.Current.Storage;

    public static bool Exists(string relativePath) => Folder.Exists(relativePath) || Folder.Exists(relativePath + CopySuffix);

    /// <summary>Whether anything has ever been encrypted in this data folder.</summary>
    public static bool HasKey => Exists(KeyFile);

    /// <summary>
    /// Returns the file that the player has to restore if this one can't be read. If it still equals its copy, it isn't damaged: the key is
    /// from another folder.
    /// </summary>
    public static string FileToRestore(string relativePath) => ReadKey() is null || EqualsCopy(relativePath) ? KeyFile : relativePath;

    static bool EqualsCopy(string relativePath)
    {
        try
        {
            return Folder.Read(relativePath) is { Length: > NonceSize + TagSize } content
                && content.AsSpan().SequenceEqual(Folder.Read(relativePath + CopySuffix));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>Writes the nonce, the tag and the encrypted text. If the disk fails, throws and leaves the old file intact.</summary>
    public static void Write(string relativePath, string text)
    {
        var plain = Encoding.UTF8.GetBytes(text);
        var content = new byte[NonceSize + TagSize + plain.Length];
        RandomNumberGenerator.Fill(content.AsSpan(0, NonceSize));
        using var cipher = new AesGcm(ReadKey() ?? MakeKey(), TagSize);
        cipher.Encrypt(content.AsSpan(0, NonceSize), plain, content.AsSpan(NonceSize + TagSize), content.AsSpan(NonceSize, TagSize));
        Folder.Write(relativePath, content);
        Folder.Write(relativePath + CopySuffix, content);
    }

    /// <summary>
    /// Returns null if both copies are missing or unreadable. Older files contain plain JSON: they are read, then encrypted.
    /// </summary>
    public static string? Read(string relativePath)
    {
        var (text, isSealed) = Open(relativePath);
        var (copy, _) = Open(relativePath + CopySuffix);
        if ((text ?? copy) is not { } found)
            return null;
        if (isSealed && text == copy)
            return found;
        try
        {
            Write(relativePath, found);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{relativePath} can't be repaired: {e.Message}");
        }
        return found;
    }

    public static void Delete(string relativePath)
    {
        Folder.Delete(relativePath);
        Folder.Delete(relativePath + CopySuffix);
    }

    /// <summary>Sets an unreadable file aside, in case it becomes readable again.</summary>
    public static void SetAside(string relativePath)
    {
        foreach (var file in (string[])[relativePath, relativePath + CopySuffix])
            if (Folder.Exists(file))
                Log.Warning($"{file} can't be read; {Folder.SetAside(file)}.");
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

    // ---- The key. Reading never creates a new one, because a lost key may come back, and only that key opens its files. ----

    static byte[]? ReadKey()
    {
        var (key, copy) = (OpenKey(KeyFile), OpenKey(KeyFile + CopySuffix));
        if ((key ?? copy) is not { } found)
            return null;
        if (key is not null && copy is not null)
            return found;
        try
        {
            WriteKey(found);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{KeyFile} can't be repaired: {e.Message}");
        }
        return found;
    }

    /// <summary>Reads the key and checks it against the start of its hash. Older key files have no hash.</summary>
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
        SetAside(KeyFile);
        var made = RandomNumberGenerator.GetBytes(KeySize);
        WriteKey(made);
        return made;
    }

    static void WriteKey(byte[] key)
    {
        byte[] content = [.. key, .. CheckOf(key)];
        Folder.Write(KeyFile, content, isPrivate: true);
        Folder.Write(KeyFile + CopySuffix, content, isPrivate: true);
    }
}
