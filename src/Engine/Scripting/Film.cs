namespace ZarnEngine;

/// <summary>
/// Saves numbered pictures to a folder at regular intervals while a script waits. This makes a long session quick to review.
/// </summary>
sealed class Film(Game game, string folder, int framesBetween)
{
    int left = FramesBefore + 1;
    int number;
    bool drewAll;

    /// <summary>Frames to draw before a picture, because some things are drawn over several frames.</summary>
    public const int FramesBefore = 4;

    public void PassFrame()
    {
        left--;
        if (left == FramesBefore)
        {
            drewAll = game.DrawsPictures;
            game.DrawsPictures = true;
        }
        if (left > 0)
            return;
        game.Window?.SavePicture(Path.Combine(folder, $"{++number:0000}.png"));
        left = framesBetween;
        game.DrawsPictures = drewAll;
    }
}
