using Nimbo;

namespace ZarnServices;

/// <summary>Players who were there before: without them a new player's lists would be empty.</summary>
static class OtherPlayers
{
    const int Seed = 2024;
    const int HighestExperience = 40_000;
    const int LongestAbsenceMinutes = 3 * 24 * 60;

    static readonly string[] Names =
    [
        "Apex_Ayla", "BoostKing", "CornerCutter", "DriftDeniz", "EmreGT", "FullThrottle", "GripLab", "HandbrakeHana", "InsideLine",
            "JokerLap",
        "KerbHopper", "LateBraker", "MidnightMert", "NitroNur", "Oversteer88", "PolePosition", "QuickShift", "RedlineRuya", "SlickSelin",
            "TorqueTolga",
        "UndersteerUfuk", "V8Volkan", "WetSetup", "XtraLap", "YellowFlag", "ZeroLift", "Camber_Can", "DustyDefne", "HairpinHakan",
            "TurboTulay",
    ];

    public static void Add(Database database, BackendContent content, DateTime now)
    {
        var random = new Random(Seed);
        var avatars = content.Avatars.Avatars.FindAll(avatar => !avatar.Purchasable && !avatar.HasLevelLimit);
        foreach (var name in Names)
        {
            var seen = now.AddMinutes(-random.Next(LongestAbsenceMinutes));
            var players = new Players(database, seen);
            var id = players.Create(content);
            players.SetDisplayName(id, name);
            players.SetOnline(id, TimeSpan.Zero);
            if (avatars.Count > 0) players.SetAvatarId(id, avatars[random.Next(avatars.Count)].ID);
            // Squared: many beginners, few veterans.
            var share = random.NextDouble();
            new Statistics(database).Set(id, Statistics.Experience, (int)(share * share * HighestExperience));
        }
    }
}
