namespace ZarnStudios;

/// <summary>Daily and weekly tasks.</summary>
public sealed partial class TaskManager
{
    public enum Tasks
    {
        win2race = 0, complete2story = 1, parking3level = 2, drive5km = 3, play25min = 4,
        win15race = 5, beatpolice = 6, allparking = 7, drive25km = 8, play125min = 9,
    }
}
