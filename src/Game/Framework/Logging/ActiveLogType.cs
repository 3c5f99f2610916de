namespace ZarnStudios;

/// <summary>The tag of messages that always print.</summary>
public enum ActiveLogType
{
    None = 0,
}
