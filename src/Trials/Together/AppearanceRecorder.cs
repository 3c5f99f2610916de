using ZarnNetwork;

namespace ZarnTrials;

/// <summary>
/// The script command <c>record FILE</c>: from here on, writes what this game shows and plays of every shared car and person.
/// <see cref="AppearanceComparison"/> compares the files of two players.
/// </summary>
public sealed class AppearanceRecorder
{
    /// <summary>Time between two records, in seconds.</summary>
    const double Interval = 0.1;

    /// <summary>Time without a message, in seconds, from which the connection must be interrupted.</summary>
    const double MaxSilence = 0.3;

    readonly StreamWriter file;
    readonly Dictionary<(uint Id, Trait Trait), object> last = [];
    double next;

    AppearanceRecorder(string path) => file = new(path) { AutoFlush = true }; // The game may be killed at any moment.

    public static void AddTo(Game game) => game.ScriptCommands.Add("record", arguments =>
        {
            var path = arguments.Text("the file");
            arguments.End();
            var recorder = new AppearanceRecorder(path);
            game.MessagesLeaving += recorder.PassFrame; // At the end of the frame, when everything is in its place.
            game.Ended += recorder.file.Dispose;
        });

    void PassFrame()
    {
        if (MatchNetworkManager.Instance.Alive() is not { IsClientConnected: true } network || Time.ExactNow < next)
            return;
        next = Time.ExactNow + Interval;
        var now = network.Client.ServerNow;
        foreach (var one in network.Client.Spawned.Values)
            if (one && one.SceneObject.ActiveInHierarchy && one.GetComponent<PlayerMatchData>() is { } player)
                file.WriteLine(Look(one, player, now).ToLine());
    }

    Appearance Look(NetworkIdentity one, PlayerMatchData player, double now)
    {
        var isCar = one.GetComponent<CarModel>();
        Dictionary<string, object> shown = [];
        foreach (var trait in isCar ? CarTraits.All : PersonTraits.All)
            if (trait.Read(one) is { } value)
                shown[trait.Name] = trait.IsMotion ? HasChanged(one.NetId, trait, value) : value;
        return new(now, one.NetId, isCar, player.IsOwn, player.IsSimulatedHere, IsLate(one), shown);
    }

    static bool IsLate(NetworkIdentity one) =>
        one.GetComponent<NetworkTransform>() is { IsSimulatedHere: false } movement && Time.ExactNow - movement.LastPoseTime > MaxSilence;

    bool HasChanged(uint id, Trait trait, object value)
    {
        var hasChanged = last.TryGetValue((id, trait), out var before) && trait.Difference(value, before) > trait.Tolerance;
        last[(id, trait)] = value;
        return hasChanged;
    }
}
