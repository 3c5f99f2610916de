namespace ZarnEngine;

/// <summary>Saves numbered pictures to a folder at regular intervals. This makes a long session quick to review.</summary>
sealed class Film(Game game, string folder, int framesBetween)
{
    /// <summary>Frames to draw before a picture, because some things are drawn over several frames.</summary>
    public const int FramesBefore = 4;

    int left = FramesBefore + 1;
    int number;

    /// <summary>True while frames are only drawn for the next picture.</summary>
    bool hasTurnedOn;

    public void PassFrame()
    {
        left--;
        if (left <= FramesBefore && !game.DrawsPictures)
        {
            game.DrawsPictures = true;
            hasTurnedOn = true;
        }
        if (left > 0)
            return;
        game.Window?.SavePicture(Path.Combine(folder, $"{++number:0000}.png"));
        left = framesBetween;
        if (!hasTurnedOn || left <= FramesBefore)
            return;
        game.DrawsPictures = false;
        hasTurnedOn = false;
    }
}
