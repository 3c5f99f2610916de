namespace ZarnStudios;

/// <summary>Tag for messages that are always printed.</summary>
public enum ActiveLogType
{
    None = 0,
}
