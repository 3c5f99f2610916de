namespace ZarnServices;

/// <summary>What was to be only read must be written after all: the call begins anew, with the lock.</summary>
sealed class WriteNeededException : Exception;
