namespace Nimbo;

// Tournaments as the backend stores them, under the title-data key "NimboTournaments".

public enum TournamentDate
{
    Hourly,
    Daily,
    Weekly,
    Monthly,
    Yearly,
    Custom,
}

/// <summary>Whether a player moves up or down after a tournament.</summary>
public enum TournamentMigration
{
    NONE,
    UP,
    DOWN,
}

public sealed class TournamentData
{
    public TournamentDate Date;
    public int DateTimestamp;

    /// <summary>Tournaments by ID.</summary>
    public Dictionary<string, TournamentObject> Tournaments = [];
}

public sealed class TournamentObject
{
    public string TounamentID = "";
    public string TournamentName = "";
    public bool IsDefault;
    public string NextTournamentID = "";
    public string DowngradeTournamentID = "";
    public List<TournamentPosition> Positions = [];
}

public sealed class TournamentPosition
{
    /// <summary>Whether a player in this position moves up to the next tournament.</summary>
    public bool NextTournament;

    /// <summary>Whether a player in this position moves down to a lower tournament.</summary>
    public bool DowngradeTournament;

    public RewardObject? Prizes;
}

public sealed class TournamentStateCallback
{
    public string ProfileID = "";
    public string PlayerTournamentID = "";
    public string TournamentName = "";
    public bool Joined;
    public bool Finished;
    public int TimeLeft;
    public List<PlayerTournamnetEntry> Leaderboard = [];
}

public sealed class TournamentFinishCallback
{
    public string ProfileID = "";
    public int Position;
    public int PositionValue;
    public RewardObject? Prize;
    public string FinishTournamentID = "";
    public string FinishTournamentName = "";
    public TournamentMigration NewMigration;
    public string NewTournamentID = "";
    public string NewTournamentName = "";
}

public sealed class PlayerTournamnetEntry : ProfileLeaderboardEntry
{
    public RewardObject? Reward;
}
