namespace ZarnEngine;

/// <summary>A picture every so many frames while a script waits, numbered in a folder: a long play to look through in a row.</summary>
sealed class Film(Game game, string folder, int framesBetween)
{
    int left = FramesBefore + 1,
        number;
    bool drewAll;

    /// <summary>What is drawn over several frames needs some before it.</summary>
    public const int FramesBefore = 4;

    public void PassFrame()
    {
        left--;
        if (left == FramesBefore)
            (drewAll, game.DrawsPictures) = (game.DrawsPictures, true);
        if (left > 0)
            return;
        game.Window?.SavePicture(Path.Combine(folder, $"{++number:0000}.png"));
        (left, game.DrawsPictures) = (framesBetween, drewAll);
    }
}
