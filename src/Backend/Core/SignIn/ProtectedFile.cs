using System.Security.Cryptography;
using System.Text;

namespace Nimbo;

/// <summary>
/// Texts that nobody should read in the data folder. They are sealed with a key of their own file, which only its
/// owner may open; a copied folder without that file, or a stray backup of one file, gives nothing away.
/// </summary>
static class ProtectedFile
{
    const string KeyFile = "Protection.key";
    const int KeySize = 32;
    const int NonceSize = 12;
    const int TagSize = 16;

    static DataFolder Folder => Game.Current.Storage;

    /// <summary>Layout: nonce, tag, sealed text. A failed write is logged and leaves the old file.</summary>
    public static void Write(string relativePath, string text)
    {
        try
        {
            var plain = Encoding.UTF8.GetBytes(text);
            var content = new byte[NonceSize + TagSize + plain.Length];
            RandomNumberGenerator.Fill(content.AsSpan(0, NonceSize));
            using var cipher = new AesGcm(Key(), TagSize);
            cipher.Encrypt(content.AsSpan(0, NonceSize), plain, content.AsSpan(NonceSize + TagSize), content.AsSpan(NonceSize, TagSize));
            Folder.Write(relativePath, content);
        }
        catch (Exception e) when (
            e is IOException or UnauthorizedAccessException) { Log.Warning($"{relativePath} can't be saved: {e.Message}"); }
    }

    /// <summary>Null when the file is missing or unreadable. A file that holds plain JSON, as older ones do, is read as it is.</summary>
    public static string? Read(string relativePath)
    {
        try
        {
            if (Folder.Read(relativePath) is not { } content) return null;
            if (content.Length > 0 && content[0] == '{' && Encoding.UTF8.GetString(content) is var old && JsonPlugin.IsValidJson(old))
                return old;
            if (content.Length < NonceSize + TagSize) return null;
            var plain = new byte[content.Length - NonceSize - TagSize];
            using var cipher = new AesGcm(Key(), TagSize);
            cipher.Decrypt(content.AsSpan(0, NonceSize), content.AsSpan(NonceSize + TagSize), content.AsSpan(NonceSize, TagSize), plain);
            return Encoding.UTF8.GetString(plain);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or CryptographicException)
        {
            Log.Warning($"{relativePath} can't be read: {e.Message}");
            return null;
        }
    }

    static byte[] Key()
    {
        if (Folder.Read(KeyFile) is { Length: KeySize } kept) return kept;
        var made = RandomNumberGenerator.GetBytes(KeySize);
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        var aside = Folder.PathOf(KeyFile + ".new");
        using (var file = new FileStream(aside, options))
        {
            file.Write(made);
            file.Flush(flushToDisk: true);
        }
        File.Move(aside, Folder.PathOf(KeyFile), overwrite: true);
        return made;
    }
}
