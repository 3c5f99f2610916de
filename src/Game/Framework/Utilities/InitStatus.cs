namespace ZarnStudios;

public enum InitStatus
{
    None = 0,
    Initializing = 1,
    Success = 2,
    Failed = 3,
}
