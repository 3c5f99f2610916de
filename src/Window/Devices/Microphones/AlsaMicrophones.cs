using ZarnEngine;

namespace ZarnWindow;

/// <summary>Microphones of ALSA, the Linux sound library: the default device and those of each sound card.</summary>
sealed class AlsaMicrophones : IMicrophones
{
    const string Cards = "/proc/asound/pcm";

    public IReadOnlyList<string> Names => [IMicrophones.SystemDefault, .. CardNames()];

    public IMicrophone Open(string name) =>
        new AlsaMicrophone(name == IMicrophones.SystemDefault ? "default" : "plughw:" + name.Split(' ')[0]);

    /// <summary>Parses lines like "00-02: ALC257 Analog : ALC257 Analog : playback 1 : capture 1".</summary>
    static IEnumerable<string> CardNames()
    {
        if (!File.Exists(Cards))
            yield break;
        foreach (var line in File.ReadLines(Cards))
        {
            var parts = line.Split(':', StringSplitOptions.TrimEntries);
            var numbers = parts[0].Split('-');
            if (
                parts.Length > 2
                && line.Contains("capture")
                && int.TryParse(numbers[0], out var card)
                && int.TryParse(numbers[^1], out var device)
            )
                yield return $"{card},{device} {parts[1]}";
        }
    }
}
