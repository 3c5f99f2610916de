namespace ZarnServices;

/// <summary>The database file can't be used as it is, and waiting doesn't help. The player reads the message.</summary>
sealed class UnusableFileException(string message) : Exception(message)
{
    public const string Damaged = "The file is damaged.";
}
