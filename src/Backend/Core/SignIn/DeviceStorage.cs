using System.Text;

namespace Nimbo;

/// <summary>
/// Files of the backend layer in the game's data folder. Reading a missing file doesn't throw. A write either replaces the whole file or
/// leaves the old one.
/// </summary>
public static class DeviceStorage
{
    static DataFolder Folder => Game.Current.Storage;

    public static string LocalFolderAbsolutePath => Folder.Root + "/";

    public static void WriteText(string relativePath, string text) => Folder.Write(relativePath, Encoding.UTF8.GetBytes(text));

    public static string ReadText(string relativePath) => Folder.ReadText(relativePath) ?? "";

    public static void WriteFile(string relativePath, byte[] bytes) => Folder.Write(relativePath, bytes);

    public static byte[]? ReadFile(string relativePath) => Folder.Read(relativePath);

    public static void Delete(string relativePath) => Folder.Delete(relativePath);

    public static bool FileExists(string relativePath) => Folder.Exists(relativePath);

    public static bool TextExists(string relativePath) => FileExists(relativePath);

    public static bool PathExists(string path) => File.Exists(path);

    public static T? GetJsonFromDisk<T>(string relativePath) =>
        FileExists(relativePath) ? JsonPlugin.FromJson<T>(ReadText(relativePath)) : default;

    public static void SaveJsonToDisk<T>(T value, string relativePath) => WriteText(relativePath, JsonPlugin.ToJson(value));
}
