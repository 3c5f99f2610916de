namespace ZarnServices;

/// <summary>Thrown when a function that only reads has to write after all. The call then starts over, with the write lock.</summary>
sealed class WriteNeededException : Exception;
