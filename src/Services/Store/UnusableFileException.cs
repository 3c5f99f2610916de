namespace ZarnServices;

/// <summary>The database's file can't be used as it is, and waiting doesn't help. The message is for the player.</summary>
sealed class UnusableFileException(string message) : Exception(message)
{
    public const string Damaged = "The file is damaged.";
}
