using System.Text.Json;

namespace Nimbo;

/// <summary>Earnings stored on disk until the service has accepted them. Several running copies of the game may share the folder.</summary>
sealed class StoredEarnings(DataFolder folder, string file)
{
    /// <summary>Each service has its own file, because it has its own accounts.</summary>
    public static StoredEarnings ForCurrentService() => new(Game.Current.Storage, PlayFabSettings.SecretsFolder + "Earnings.json");

    public List<Earning> Read()
    {
        if (ProtectedFile.Read(file) is not { } json)
            return [];
        try
        {
            return JsonPlugin.FromJson<Kept>(json).Earnings;
        }
        catch (JsonException)
        {
            return [];
        }
    }

    public void Add(Earning earning) => Change(all => all.Add(earning));

    public void Remove(Earning earning) => Change(all => all.RemoveAll(earning.IsSameAs));

    public void Replace(Earning earning, Earning by) =>
        Change(all =>
        {
            all.RemoveAll(earning.IsSameAs);
            all.Add(by);
        });

    void Change(Action<List<Earning>> change)
    {
        try
        {
            using var held = folder.Lock();
            if (ProtectedFile.Exists(file) && ProtectedFile.Read(file) is null)
                ProtectedFile.SetAside(file);
            var all = Read();
            change(all);
            if (all.Count > 0)
                ProtectedFile.Write(file, JsonPlugin.ToJson(new Kept { Earnings = all }));
            else
                ProtectedFile.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Earnings can't be saved: {e.Message}");
        }
    }

    sealed class Kept
    {
        public List<Earning> Earnings = [];
    }
}
